#include <gtest/gtest.h>

#include "driver/modeldb/devmode/device_state.h"
#include "driver/modeldb/paper/box_units.h"
#include "driver/modeldb/paper/label_length.h"

namespace thermdrv {
namespace {

class Paper : public testing::Test {
 protected:
  Paper() {
    FDevice.Model = std::make_unique<PrinterModel>();
    InitDefaultDevMode(FDevice.DevMode, u"", FDevice.Model.get());
  }
  void Set(std::initializer_list<std::pair<int, int32_t>> values) {
    for (const auto& [number, value] : values) SetDeviceParam(FDevice, number, value);
  }
  int32_t MaxLength() { return GetMaxLabelLength(FDevice.Model.get(), &FDevice.DevMode); }

  DeviceState FDevice;
};

// 100 boxes of 2 dots to an inch of 203 dots: the three left over follow the boxes 25, 50 and 75.
TEST_F(Paper, BoxesAndDotsConvertBothWays) {
  Set({{"HDPI"_param, 203},
       {"HBoxRes"_param, 100},
       {"HPixPerBox"_param, 2},
       {"HOffsetPoint"_param, 25},
       {"HOffsetIncrement"_param, 25},
       {"HOffsetDelta"_param, 1}});
  const struct {
    int32_t Boxes, Dots;
  } cases[] = {{0, 0}, {25, 50}, {26, 53}, {51, 104}, {76, 155}, {100, 203}, {126, 256}};
  for (const auto& c : cases) {
    EXPECT_EQ(BoxToDots(FDevice, c.Boxes, true), c.Dots);
    const BoxPosition position = DotsToBox(FDevice, c.Dots, true);
    EXPECT_EQ(position.Boxes, c.Boxes);
    EXPECT_EQ(position.Dots, 0);
  }
  EXPECT_EQ(DotsToBox(FDevice, 54, true).Dots, 1);
  EXPECT_EQ(BoxToDots(FDevice, 10, false), 0);
  EXPECT_EQ(DotsToBox(FDevice, 10, false).Boxes, 0);
}

TEST_F(Paper, BoxesOfAnyModelEnd) {
  for (const int32_t wrong : {0, 1, -1, INT32_MAX, INT32_MIN}) {
    Set({{"HDPI"_param, 300},
         {"HBoxRes"_param, wrong},
         {"HPixPerBox"_param, 1},
         {"HOffsetPoint"_param, 0},
         {"HOffsetIncrement"_param, wrong},
         {"HOffsetDelta"_param, -1}});
    DotsToBox(FDevice, 299, true);
    DotsToBox(FDevice, -299, true);
  }
}

TEST_F(Paper, LongestLabelFollowsTheMemory) {
  EXPECT_EQ(GetMaxLabelLength(nullptr, nullptr), 1000);
  Set({{"MaxHeight"_param, 10000},
       {"MinHeight"_param, 50},
       {"MaxWidth"_param, 1040},
       {"HDPI"_param, 203},
       {"VDPI"_param, 203},
       {"MinBuffer"_param, 100000}});
  EXPECT_EQ(MaxLength(), 10000);

  // The model images labels in the module that the user has chosen.
  FDevice.Model->MemoryCards[1].Flags = kModuleSlot;
  EXPECT_EQ(MaxLength(), 10000);
  Set({{"MCSlotType2"_param, kModuleSlot}, {"MCSlotSize2"_param, 1024}});
  EXPECT_EQ(MaxLength(), 12500);
  FDevice.Model->MemoryCards[2].Flags = kOverlayTop;
  EXPECT_EQ(MaxLength(), 12622);  // 10088 rows of 831 dots
  Set({{"VDPI"_param, 0}, {"HDPI"_param, 0}});
  EXPECT_EQ(MaxLength(), 5000);
  Set({{"MCSlotType1"_param, kModuleSlot}});
  EXPECT_EQ(MaxLength(), 10000);

  Set({{"ExpandedHeight"_param, 30}, {"EnableExpandedHeight"_param, 1}});
  EXPECT_EQ(MaxLength(), 50);
  Set({{"EnableExpandedHeight"_param, 0}, {"PrinterType"_param, 1151}, {"Switch1"_param, 2}});
  EXPECT_EQ(MaxLength(), 30000);
}

}  // namespace
}  // namespace thermdrv
