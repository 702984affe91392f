#include "driver/render/label_program/tests/label_program.h"

#include <algorithm>

#include "driver/render/entry/escapes.h"

namespace thermdrv::testing {
namespace {

constexpr uint16_t kStepPage = 6094, kAnnounce = 6095, kDefineVariable = 6121, kSetValue = 6144;
constexpr size_t kHeaderSize = 6;

}  // namespace

int LabelProgram::Send(uint16_t subFunction, std::span<uint8_t> record) {
  std::vector<uint8_t> escape(kHeaderSize + record.size());
  RecordView(escape).PutWord(0, 4 + record.size());
  RecordView(escape).PutWord(2, subFunction);
  std::ranges::copy(record, escape.begin() + kHeaderSize);
  if (Tamper) Tamper(escape);
  FDevice.Escape(PASSTHROUGH, escape, escape);
  escape.resize(kHeaderSize + record.size());
  std::copy(escape.begin() + kHeaderSize, escape.end(), record.begin());
  return RecordView(escape).Short(4);
}

int LabelProgram::Send(uint16_t subFunction, EscapeRecord& record) {
  return Send(subFunction, record.View().Span(0, record.View().Size()));
}

void LabelProgram::Define(const LabelVariable& variable) {
  const int length = static_cast<int>(variable.Value.size());
  Send(kDefineVariable, EscapeRecord(235)
                            .Words(2, {length, variable.Kind})
                            .Words(9, {variable.Number})
                            .Bytes(11, variable.Name));
  Send(kSetValue,
       EscapeRecord(12).Words(6, {variable.Number, 1, length}).Bytes(12, variable.Value));
}

void LabelProgram::Draw(LabelObject object, int id) {
  const Rect& area = object.Area;
  EscapeRecord announcement(110);
  announcement.Words(2, {1, id, object.Variable, area.Left, area.Top, area.Right, area.Bottom,
                         object.Type, object.FieldKind});
  if (Send(kAnnounce, announcement) == 1) Send(object.SubFunction, object.Record);
}

void LabelProgram::PrintLabel(const std::vector<LabelObject>& objects,
                              const std::vector<LabelVariable>& variables) {
  constexpr int kMostStages = 20, kMostEntries = 10, kChanging = 1, kFixed = 2;
  for (int stage = 0; stage < kMostStages && Send(kStepPage, {}) > 0; ++stage) {
    EscapeRecord list(3 * kMostEntries);
    const int count = std::min(Send(kStepPage, list), kMostEntries);
    for (int entry = 0; entry < count; ++entry) {
      const int type = list.View().Word(3 * entry),
                subset = list.View().Get<uint8_t>(3 * entry + 2);
      for (const LabelVariable& variable : variables)
        if (variable.Kind == type) Define(variable);
      for (int id = 0; id < std::ssize(objects); ++id)
        if (objects[id].Type == type && subset & (objects[id].IsFixed ? kFixed : kChanging))
          Draw(objects[id], id);
    }
  }
}

}  // namespace thermdrv::testing
