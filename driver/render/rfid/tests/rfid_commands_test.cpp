#include "driver/render/rfid/rfid_commands.h"

#include <gtest/gtest.h>

#include "driver/render/testing/rfid_records.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv::testing {
namespace {

// A printer for tags of type 1, which have blocks of two bytes and contain an EPC.
class TagPrinter : public TestContext {
 public:
  TagPrinter(const Settings& settings, const std::vector<TestRfidBlock>& blocks)
      : TestContext(settings, {{"RFIDStart"_slot, "<"},
                               {"RFIDBlock"_slot, "{offset}={Data};"},
                               {"RFIDEnd"_slot, ">"}}) {
    Pdev().Model->RfidTagTypes[0] = {.Id = 1, .Flags = 8, .ReservedBlocks = -1, .BlockSize = 2};
    for (const TestRfidBlock& block : blocks) Pdev().Rfid.IndexedBlocks[block.Offset] = block;
  }

  std::string Written() {
    SendRfidWrite(*this);
    return TakeOutput();
  }
};

TEST(RfidCommands, NeighboursAreMergedWhereTheModelAllows) {
  using namespace std::string_literals;
  const std::vector<TestRfidBlock> row = {{"aa", 1, 2}, {"bb", 1, 3}, {"cc", 1, 4}};
  const struct {
    int Optimize;
    std::vector<TestRfidBlock> Blocks;
    std::string Commands;
    bool FillsWithZeros = false;
  } cases[] = {
      {0, row, "<2=aa;3=bb;4=cc;>"},
      {1, row, "<2=aabbcc;>"},
      {6, row, "<2=aabb;4=cc;>"},
      {1, {{"aa", 1, 2}, {"bb", 1, 4}}, "<2=aa;4=bb;>"},
      {1, {{"aa", 1, 2}, {"bb", 1, 3, 1}}, "<2=aa;3=bb;>"},
      {1, {{"a", 1, 2}, {"bb", 1, 3}}, "<2=a;3=bb;>"},
      {1, {{"a", 1, 2}, {"b", 1, 3}}, "<2=a\0b\0;>"s, true},
      {1, {}, ""},
  };
  for (const auto& c : cases) {
    TagPrinter printer({{"RFIDOptimize"_param, c.Optimize},
                        {"AdvancedDlg"_param, 202},
                        {"Switch7"_param, c.FillsWithZeros}},
                       c.Blocks);
    EXPECT_EQ(printer.Written(), c.Commands);
    EXPECT_EQ(printer.Written(), "") << "the next label has data of its own";
  }
}

TEST(RfidCommands, TheStartTellsTheTag) {
  TagPrinter printer({}, {{"\x30\x74", 1, 2}});
  printer.SetTemplate(
      "RFIDStart"_slot,
      "{EPCfilter},{EPCpartition} {RFIDInfo} {RFIDBlockSize} {ReservedBlocks} {TagsToStop} ");
  printer->RfidJobRecord = {.RecordLength = 144, .TagType = 1, .TagsToStop = 3};
  EXPECT_EQ(printer.Written(), "3,5 8 2 0 3 2=0t;>");

  printer->Rfid.IndexedBlocks[0] = TestRfidBlock{"\xE2\x74", 1, 7};
  LoadRfidJobParams(printer);
  for (const auto& [number, value] :
       Settings{{"EPCfilter"_param, 0}, {"offset"_param, 7}, {"Flag"_param, 1}})
    EXPECT_EQ(printer->Param(number), value) << GetParamName(number);
}

TEST(RfidCommands, BlocksAreQueuedAndKeptWhenALabelTakesTwoPasses) {
  TagPrinter printer({{"PassesRequired"_param, 2}}, {{"aa", 1, 2}});
  EXPECT_EQ(printer.Written(), "<>");
  EXPECT_EQ(printer.TakeQueued(), "2=aa;2=aa;");
  printer->CurrentPass = 1;
  EXPECT_EQ(printer.Written(), "<>");
  EXPECT_EQ(printer.Written(), "");
}

TEST(RfidCommands, AnAreaThatShowsAVariableIsExported) {
  TagPrinter printer({}, {});
  printer.SetTemplate("RFIDBlockExp"_slot, "var{RfField(1)}");
  printer->Rfid.FieldBlocks[0] = TestRfidBlock{.Data = "7", .Flags = 0x100};
  EXPECT_EQ(printer.Written(), "<0=;>");
  printer.UseLabelProgram(kExportToForm);
  EXPECT_EQ(printer.Written(), "<var7>");
}

TEST(RfidCommands, ReadOnlyWhatIsAskedFor) {
  TestContext context({}, {{"RFIDReadData"_slot, "R{Flag};"},
                           {"RFIDReadStore"_slot, "S{RFIDStoreField},{RFIDStoreFormat};"}});
  SendRfidRead(context);
  context->FieldFlags = 6;
  context->MonitorCountRecord = {.StoreFields = 12, .StoreFormats = {2, 3}};
  SendRfidRead(context);
  EXPECT_EQ(context.TakeOutput(), "R6;S12,2;");
}

}  // namespace
}  // namespace thermdrv::testing
