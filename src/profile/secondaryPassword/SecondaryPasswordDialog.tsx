/*
 * Fits PasswordForm to both setting a first password and changing one, with isUpdate deciding the
 * wording and whether the current password is asked for. A wrong current password is told inside
 * the form, other failures in a toast.
 */
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { type DialogState, PasswordForm } from "./PasswordForm";

/** The profile page's dialog, which also sets a first password. */
export function SecondaryPasswordDialog({ isUpdate, ...dialog }: DialogState & { isUpdate: boolean }) {
  return (
    <PasswordForm
      {...dialog}
      asksCurrent={isUpdate}
      words={{
        title: isUpdate ? "修改二级密码" : "设置二级密码",
        description: "用于 Admin 后台登录，不用于钱包支付",
        save: "保存",
        saved: isUpdate ? "二级密码已更新" : "二级密码已设置",
      }}
      findGap={({ current, next, repeated }) => {
        // Tied to isUpdate, because a first password has no such field and this gap could never be
        // filled.
        if (isUpdate && !current) return "请输入当前密码";
        return next && repeated ? undefined : "请填写新密码";
      }}
      onFailure={(error) => {
        if (failureCode(error) === "wrong_old_password") return "当前密码错误";
        toast.error("操作失败,请重试", { description: explainFailure(error) });
        // Keeps the form's own line empty, since the toast has told the failure.
        return undefined;
      }}
    />
  );
}
