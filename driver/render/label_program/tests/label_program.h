// A small label program for tests, which uses only the driver's escapes.
#pragma once

#include <functional>
#include <vector>

#include "driver/render/state/rect.h"
#include "driver/render/testing/escape_record.h"
#include "platform/graphics/device_context.h"

namespace thermdrv::testing {

struct LabelObject {
  int Type;
  bool IsFixed;  // whether the object is the same on every label
  Rect Area;
  uint16_t SubFunction;  // the sub-function that draws the object
  EscapeRecord Record;
  int Variable = -1;
  int FieldKind = 0;
};

struct LabelVariable {
  int Kind;
  int Number;
  std::string Name;
  std::string Value;
};

class LabelProgram {
 public:
  explicit LabelProgram(platform::DeviceContext& device) : FDevice(device) {}

  // Sends an escape and returns its result; the answer is in the record.
  int Send(uint16_t subFunction, EscapeRecord& record);

  void PrintLabel(const std::vector<LabelObject>& objects,
                  const std::vector<LabelVariable>& variables);

  // Called with each escape, header included, before it is sent; may change it.
  std::function<void(std::vector<uint8_t>&)> Tamper;

 private:
  int Send(uint16_t subFunction, std::span<uint8_t> record);
  void Define(const LabelVariable& variable);
  void Draw(LabelObject object, int id);

  platform::DeviceContext& FDevice;
};

}  // namespace thermdrv::testing
