#include "driver/render/testing/hostile_context.h"

#include <gtest/gtest.h>

#include <cstring>

#include "base/fixed_text.h"
#include "driver/modeldb/parameters/families.h"

namespace thermdrv::testing {
namespace {

template <typename Record>
Record RandomRecord(Dice& dice) {
  Record record;
  std::memcpy(&record, dice.Record(sizeof record).data(), sizeof record);
  return record;
}

void AddVariables(TestContext& context, Dice& dice) {
  constexpr int16_t kKinds[] = {kInputVariable, kCounterVariable, kClockVariable, kPromptVariable,
                                kConcatVariable};
  for (int16_t number = 1; number <= 3; ++number) {
    auto definition = RandomRecord<VariableDefinition>(dice);
    definition.Number = number;
    definition.Kind = dice.Pick(kKinds);
    for (std::string& value : context.AddVariable(definition).Values) value = dice.Bytes();
  }
  context->ElementFont = dice.Below(6) - 1;
  context->ElementKind = dice.Below(2) ? dice.Below(7) : 0;
}

}  // namespace

Dice::Dice()
    : FRandom(GTEST_FLAG_GET(shuffle) ? ::testing::UnitTest::GetInstance()->random_seed() : 1) {}

int32_t Dice::Number() {
  constexpr int32_t kEdges[] = {-1,        255,       256,       5399,     5400,
                                INT16_MAX, INT16_MIN, INT32_MAX, INT32_MIN};
  const int kind = Below(10);
  if (kind < 6) return Below(kind < 4 ? 4 : 80);
  return kind < 9 ? Pick(kEdges) : static_cast<int32_t>(FRandom());
}

std::string Dice::Bytes() {
  constexpr const char* kPieces[] = {"1",         "2",
                                     "590123",    "\033\033#003001",
                                     "\033##002", "\033\033",
                                     "g",         "h",
                                     "\\1",       "\xBC",
                                     "DD",        "{I:1,",
                                     "{T:",       "}",
                                     ",",         "\"",
                                     "###",       "[)>\03605\035",
                                     "\036\004",  "]%"};
  std::string bytes;
  for (int count = Below(7); count > 0; --count)
    bytes += Below(4) ? std::string(Pick(kPieces)) : std::string(1, static_cast<char>(FRandom()));
  return bytes;
}

std::string Dice::Record(size_t size) {
  std::string record;
  while (record.size() < size) {
    const int32_t word = Number();
    record += {static_cast<char>(word), static_cast<char>(word >> 8)};
  }
  return record.substr(0, size);
}

void MakeHostile(TestContext& context, Dice& dice) {
  constexpr int32_t kTypes[] = {0,   1,    2,    8,    15,   100,  300,  401,  410,  450, 500,
                                510, 700,  801,  850,  860,  900,  904,  955,  960,  970, 980,
                                990, 1010, 1020, 1100, 1110, 1140, 1151, 1160, 1170, 1200};
  constexpr int32_t kFamilies[] = {201, 202, 203, 204, 207, 209, 211, kIndustrial,
                                   216, 217, 223, 226, 231, 235, 237, 241,
                                   245, 246, 249, 502, 510, 512, 514, 516};
  for (const ParamGroup& group : {kObjectParams, kJobParams, kObjectCapabilities, kCapabilities})
    for (int number = group.First; number < group.End(); ++number)
      context.Set(number, dice.Number());
  context.Set({{"PrinterType"_param, dice.Pick(kTypes)},
               {"AdvancedDlg"_param, dice.Pick(kFamilies)},
               {"EscapingType"_param, dice.Below(19)},
               {"BarEnabled"_param, dice.Below(33)}});
  if (dice.Below(2)) context.UsePrivateMode();
  if (dice.Below(2)) context.UseLabelProgram(static_cast<int16_t>(dice.Below(5)));

  AddVariables(context, dice);
  context->Model->DatePictures = context->Model->TimePictures = {"DD|%d"};
  context->SetPageData(dice.Bytes());
  context->JobInfo = RandomRecord<JobInfoRecord>(dice);
  context->RfidJobRecord = RandomRecord<RfidTagRecord>(dice);
  context->MonitorCountRecord = RandomRecord<MonitorCountInfo>(dice);
  context->Rfid.EpcTable = dice.Record(dice.Below(400));
  for (int i = 0; i < 5; ++i) {
    context->Rfid.FieldBlocks[i] = dice.Record(dice.Below(200));
    context->Rfid.IndexedBlocks[i] = dice.Record(dice.Below(200));
  }
  CustomCommands& commands = context->DevMode.Private.Commands[0];
  for (int i = 0; i < 4; ++i) {
    commands.Kinds[i] = 4;
    base::SetText(commands.Texts[i], "{STRING(1)}{STRING(2)}{STRING(4)}" + dice.Bytes());
  }
}

}  // namespace thermdrv::testing
