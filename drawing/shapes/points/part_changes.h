// The batch of a small part of a shape: its changes are counted and told once at the end.
#pragma once

#include <cstdint>

namespace orv {

// Part has TellChange(), which tells its owner.
template <typename Part>
class TPartChanges {
 public:
  void BeginUpdate() { ++FUpdateCount; }
  void EndUpdate() {
    if (FUpdateCount > 0 && --FUpdateCount == 0 && FChangeCount > 0) Changed();
  }
  bool InUpdate() const { return FUpdateCount > 0; }

 protected:
  void Changed() {
    if (InUpdate()) {
      ++FChangeCount;
      return;
    }
    FChangeCount = 0;
    static_cast<Part*>(this)->TellChange();
  }

 private:
  uint32_t FUpdateCount = 0;
  uint32_t FChangeCount = 0;
};

}  // namespace orv
