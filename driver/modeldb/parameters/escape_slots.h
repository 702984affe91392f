// The slots for a printer model's commands, one template each. The first slot is always empty.
#pragma once

#include <stdexcept>
#include <string_view>

namespace thermdrv {

inline constexpr std::string_view kEscapeSlotNames[] = {
    "Error",         "StartDoc",       "StartDoc2",    "EndDoc",        "StartPage",
    "EndPage",       "MoveTo",         "DlGrStart",    "DlGrEnd",       "DlGrRecall",
    "DlGrDelete",    "DlGrLine",       "Inverse",      "HorzLine",      "VertLine",
    "Rect",          "Ellipse",        "PDF417",       "Barcode",       "Barcode2",
    "TextRFID",      "Text",           "Text2",        "MCText",        "BeforeGraphic",
    "AfterGraphic",  "GrStart",        "GrEnd",        "GrLine",        "GrLineExport",
    "ClearPrinter",  "OverlayStart",   "OverlayEnd",   "OverlayRecall", "MCFormat",
    "MCStatus",      "DlFontStart",    "DlFontEnd",    "DlFontDelete",  "DlCharHeader",
    "DlCharData",    "DlCharLine",     "DlCharEnd",    "TestPrint",     "String1",
    "String2",       "String3",        "String4",      "String5",       "String6",
    "String7",       "String8",        "String9",      "String10",      "String11",
    "String12",      "String13",       "String14",     "String15",      "String16",
    "String17",      "String18",       "String19",     "String20",      "Variable",
    "RFIDStart",     "RFIDBlock",      "RFIDBlock2",   "RFIDBlock3",    "RFIDBlockExp",
    "RFIDReadData",  "RFIDReadStore",  "RFIDEnd",      "RecallStart",   "RecallEnd",
    "RecallElement", "RecallVariable", "StartCrcPage", "EndCrcPage",
};
inline constexpr int kEscapeSlotCount = std::size(kEscapeSlotNames);
static_assert(kEscapeSlotCount == 79);

// The number of a slot; -1 for an unknown name.
constexpr int GetEscapeSlotByName(std::string_view name) {
  for (int slot = 0; slot < kEscapeSlotCount; ++slot)
    if (kEscapeSlotNames[slot] == name) return slot;
  return -1;
}

constexpr std::string_view GetEscapeSlotName(int slot) {
  return slot >= 0 && slot < kEscapeSlotCount ? kEscapeSlotNames[slot] : "<UNKNOWN>";
}

// "StartPage"_slot is the slot's number; an unknown name does not compile.
consteval int operator""_slot(const char* name, size_t length) {
  const int slot = GetEscapeSlotByName({name, length});
  return slot >= 0 ? slot : throw std::invalid_argument("no such escape slot");
}

}  // namespace thermdrv
