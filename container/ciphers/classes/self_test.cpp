#include "container/ciphers/classes/self_test.h"

#include "base/crc.h"

namespace orv {
namespace {

constexpr TestVector kTestVector = [] {
  TestVector vector{};
  for (size_t i = 0; i < vector.size(); ++i) vector[i] = static_cast<uint8_t>(i);
  return vector;
}();

}  // namespace

const TestVector& GetTestVector() {
  return kTestVector;
}

bool InitTestIsOk() {
  static const bool ok = ~base::Crc32(~0u, kTestVector.data(), kTestVector.size()) == 0x91267E8A &&
                         base::Crc16(0, "123456789", 9) == 0xBB3D;
  return ok;
}

}  // namespace orv
