// The sizes that scroll bars have on every desktop, and the time until a held button repeats.
#pragma once

namespace orv {

struct TScrollMetrics {
  int Thickness;     // of a bar
  int ButtonLength;  // of its arrows
  int ThumbLength;   // of a thumb that shows no page
  int RepeatDelay;   // in milliseconds
};

inline constexpr TScrollMetrics kScrollMetrics{
    .Thickness = 17, .ButtonLength = 17, .ThumbLength = 17, .RepeatDelay = 400};

}  // namespace orv
