// The frames that carry a label to a Mectec coder.
#pragma once

#include <cstdint>
#include <span>
#include <vector>
#include "monitors/language/brands/mectec/mectec_records.h"

namespace vlm {

struct MectecFrame {
  std::string Bytes;
  std::string_view Echo;  // acknowledgement of the coder
  uint32_t Pause = 0;     // milliseconds before the acknowledgement is read
};

// The sum of the bytes as two hexadecimal digits.
std::string MectecChecksum(std::string_view bytes);

std::vector<MectecFrame> MectecLabelFrames(std::span<const MectecFieldItem> fields,
                                           std::string_view quantity);

}  // namespace vlm
