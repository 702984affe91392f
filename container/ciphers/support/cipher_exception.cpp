#include "container/ciphers/support/cipher_exception.h"

namespace orv {

void RaiseCipherException(int32_t errorCode, const std::string& message) {
  throw ECipherException(errorCode, message);
}

void RaiseNotInitialized(std::string_view className) {
  RaiseCipherException(
      kCipherNotInitialized,
      std::string(className) + " is not initialized call Init() or InitKey() before.");
}

}  // namespace orv
