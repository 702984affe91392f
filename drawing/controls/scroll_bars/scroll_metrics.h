// The default sizes of scroll bars, the same on every desktop, and the delay until a held button
// repeats.
#pragma once

namespace orv {

struct TScrollMetrics {
  int Thickness;     // of a bar
  int ButtonLength;  // of the arrow buttons, along the bar
  int ThumbLength;   // of a thumb when there is no page size
  int RepeatDelay;   // in milliseconds
};

inline constexpr TScrollMetrics kScrollMetrics{
    .Thickness = 17, .ButtonLength = 17, .ThumbLength = 17, .RepeatDelay = 400};

}  // namespace orv
