/** One generated slide, as the layouts read it. */
export interface SlideSpec {
  /** The first slide is 1. */
  slide_index: number;
  slide_type: string;
  title: string;
  bullet_points: string[];
  narrative: string;
  speaker_notes: string;
  image_url: string | null;
  layout_hint: string;
  /** The backend's preference, which each template maps onto its own layouts. */
  layout_variant: string | null;
  metadata: unknown;
}
