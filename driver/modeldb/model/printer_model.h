// Everything that the driver knows about the model of one printer. Each device context loads and
// owns one. Values that have a parameter number (parameters/) are read through it.
#pragma once

#include <array>
#include <cassert>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "driver/modeldb/model/device_font_metrics.h"
#include "driver/modeldb/model/font_records.h"
#include "driver/modeldb/model/model_records.h"
#include "driver/modeldb/model/stock_record.h"
#include "driver/modeldb/parameters/escape_slots.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "platform/types.h"

namespace thermdrv {

enum class ModelState : uint16_t { Loading = 85, Loaded = 170 };

// An array whose index is a parameter's number.
template <const ParamGroup& Group>
class ParamValues {
 public:
  int32_t& operator[](int number) { return FValues[Index(number)]; }
  int32_t operator[](int number) const { return FValues[Index(number)]; }

 private:
  static size_t Index(int number) {
    assert(Group.Holds(number));
    return number - Group.First;
  }

  std::array<int32_t, Group.Names.size()> FValues{};
};

// A graphic that lies on one of the printer's memory cards.
struct StoredGraphic {
  int16_t CardSlot = 0;
  int16_t DownloadID = 0;
  std::string Name;
  int32_t Width = 0;  // dots
  int32_t Height = 0;
  std::string RecallTemplate;
};

// A text that is drawn on the picture of the "About" page.
struct AboutText {
  int32_t X = 0;
  int32_t Y = 0;
  int32_t Flags = 0;  // 1: centred
  int32_t Colour = 0;
  char Text[256] = {};
};
struct AboutBlock {
  char Logo[256] = {};
  char URL[256] = {};
  AboutText Texts[10];
};
static_assert(sizeof(AboutBlock) == 3232);

// The commands of a printer whose fonts are described by a card file of its own.
struct CustomCard {
  std::string DefFont;
  int32_t DefFontHeight = 0;
  std::string EndOfLine;
  std::string EndOfLabel;
  std::string InvOn;
  std::string InvOff;
};

struct PrinterModel {
  ModelState State = ModelState::Loading;
  int32_t Version = 0;
  std::string PrinterName;
  std::string VersionText;

  ParamValues<kCapabilities> Capabilities;
  ParamValues<kObjectCapabilities> ObjectCapabilities;
  ParamValues<kJobParams> JobDefaults;
  std::array<std::string, kStringParams.Names.size()> Strings;

  // The command templates, which point into the built-in database; empty where the model has none.
  std::array<std::string_view, kEscapeSlotCount> Escapes;
  // A string pool with the templates of memory-card fonts. Offset 0 is the empty text.
  std::string RecallTemplates{'\0'};

  std::vector<DeviceFont> Fonts;
  std::vector<BarcodeFontRecord> BarcodeFonts;
  std::vector<CommandFontRecord> CommandFonts;
  std::vector<DeviceFontMetrics> FontMetrics;
  std::vector<ProportTable> ProportTables;
  std::vector<UnicodeProportTable> UnicodeProportTables;
  int32_t ProportTableRes = 0;
  std::vector<CharMap> CharMaps;
  std::vector<FormatTable> FormatTables;
  std::array<CodePageEntry, 16> CodePages;

  std::vector<ModelBarcode> Barcodes;
  std::vector<std::string> DatePictures;  // "picture|format", also in TimePictures
  std::vector<std::string> TimePictures;
  ExportKinds Exports;

  std::array<MemoryCardSlot, 4> MemoryCards;
  std::vector<StoredGraphic> StoredGraphics;
  CustomCard Card;

  std::vector<StockRecord> Stocks;
  std::array<RfidTagType, 25> RfidTagTypes;
  std::vector<RfidFieldType> RfidFieldTypes;
  std::unique_ptr<AboutBlock> About;

  std::string DataFilePath;
  platform::Handle Printer = nullptr;
};

}  // namespace thermdrv
