#include "drawing/shapes/registry/shape_id.h"

#include <QRandomGenerator>
#include <atomic>

namespace orv::TZWDeUtils {

uint32_t GenerateGlobalUniqueID() {
  static std::atomic<uint32_t> next{QRandomGenerator::system()->generate()};
  // Each of the following steps is reversible, so different numbers give different identifiers.
  uint32_t id = next++;
  id ^= id >> 16;
  id *= 0x7FEB352D;
  id ^= id >> 15;
  id *= 0x846CA68B;
  id ^= id >> 16;
  return id;
}

}  // namespace orv::TZWDeUtils
