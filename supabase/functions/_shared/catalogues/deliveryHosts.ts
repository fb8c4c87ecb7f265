/** A listed host stands for its subdomains too, but not for a name that merely ends like it. */
export const isDeliveryHost = (hostname: string, hosts: readonly string[]) =>
  hosts.some((host) => `.${hostname}`.endsWith(`.${host}`));
