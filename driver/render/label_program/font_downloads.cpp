// Sends a font to the printer's memory character by character, prints a sample of it and deletes
// it.
#include <algorithm>
#include <optional>

#include "base/fixed_text.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/label_program/handlers.h"
#include "driver/render/label_program/memory_cards.h"
#include "driver/render/label_program/test_label.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {
namespace {

using Pass = FontDownload::Pass;

// With this value of MCFontEnabled, only a rotated copy of the font is sent. With higher values,
// both copies are.
constexpr int32_t kTurnedFontsOnly = 2;

struct Character {
  int32_t Slot = 0;
  int32_t Code = 0;
  int32_t X = 0, Y = 0, Advance = 0;
  int32_t Width = 0, Rows = 0, RowSize = 0;
  std::string Bitmap;

  int32_t BitmapSize() const { return Rows * RowSize; }
};

// Reads a character's bitmap. Returns nullopt when its sizes are inconsistent.
std::optional<Character> ReadCharacter(const DriverPdev& pdev, RecordView record) {
  Character c = {SlotOf(pdev, record), record.Get<uint8_t>(6), record.Short(7),  record.Short(9),
                 record.Short(11),     record.Short(13),       record.Short(15), record.Short(17)};
  const int32_t length = record.Short(29);
  if (c.Code < ' ' || length < 1 || c.Rows < 0 || c.Width < 0 || c.Width > 8 * c.RowSize)
    return std::nullopt;
  c.Bitmap = record.Bytes(31, std::max(length, c.BitmapSize()));
  return c;
}

// Rotates a character's bitmap by a quarter turn to the left.
Character RotateCharBitmap(const Character& upright) {
  Character turned = upright;
  turned.Width = upright.Rows;
  turned.Rows = upright.Width;
  turned.RowSize = (upright.Rows + 7) / 8;
  turned.Bitmap.assign(turned.BitmapSize(), '\0');
  for (int32_t y = 0; y < upright.Rows; ++y)
    for (int32_t x = 0; x < upright.Width; ++x)
      if (upright.Bitmap[y * upright.RowSize + x / 8] & 0x80 >> x % 8)
        turned.Bitmap[(upright.Width - 1 - x) * turned.RowSize + y / 8] |= 0x80 >> y % 8;
  return turned;
}

void SelectFont(DriverPdev& pdev, int32_t slot) {
  ResetObjectParams(pdev);
  pdev.SetParams({{"MCID"_param, slot},
                  {"ID"_param, pdev.Download.FontId},
                  {"Rot"_param, pdev.Download.Rotated}});
}

void SendCharacter(DriverPdev& pdev, int slot, const Character& c, std::string_view data) {
  SelectFont(pdev, c.Slot);
  pdev.SetParams({{"x"_param, c.X},
                  {"y"_param, c.Y},
                  {"pitch"_param, c.Advance},
                  {"width"_param, c.Width},
                  {"height"_param, c.Rows},
                  {"Size"_param, c.RowSize},
                  {"CharNum"_param, c.Code},
                  {"offset"_param, pdev.Download.DataOffset}});
  pdev.SetPageData(data);
  SendModelEscape(pdev, slot);
}

// Sends a character's header. Returns the size that the label program adds to the font's size for
// it.
int32_t SendHeader(DriverPdev& pdev, const Character& c) {
  constexpr int32_t kHeaderSize = 23, kOffsetOfMissingCharacter = 17;
  // The printer expects the headers of all characters, so missing ones are filled in.
  for (int32_t code = pdev.Download.LastChar + 1; code < c.Code; ++code)
    SendCharacter(pdev, "DlCharHeader"_slot, {c.Slot, code, kOffsetOfMissingCharacter}, {});
  SendCharacter(pdev, "DlCharHeader"_slot, c, c.Bitmap);
  pdev.Download.DataOffset += c.BitmapSize();
  return kHeaderSize;
}

int32_t SendBitmap(DriverPdev& pdev, const Character& c) {
  SendCharacter(pdev, "DlCharData"_slot, c, c.Bitmap);
  for (int32_t row = 0; row < c.Rows; ++row) {
    SendCharacter(pdev, "DlCharLine"_slot, c,
                  std::string_view(c.Bitmap).substr(row * c.RowSize, c.RowSize));
    pdev.Download.DataOffset += c.RowSize;
  }
  SendCharacter(pdev, "DlCharEnd"_slot, c, c.Bitmap);
  return c.BitmapSize();
}

void StartFontDownload(DriverPdev& pdev) {
  const FontDownloadParams& params = pdev.Download.Params;
  pdev.Download.FontId = params.FontId;
  SelectFont(pdev, FirstMemoryCardSlot(pdev) + params.Slot);
  const bool hasBaseline = params.HasBaseline == 1;
  pdev.SetParams({{"width"_param, params.Width},
                  {"height"_param, params.Height},
                  {"y"_param, hasBaseline ? params.Baseline : 0},
                  {"offset"_param, hasBaseline ? params.Offset : 0}});
  pdev.SetPageData(base::TextOf(params.Name));
  SendModelEscape(pdev, "DlFontStart"_slot);
}

// Ends a copy of the font. Returns true when the rotated copy must still be sent.
bool FinishFont(DriverPdev& pdev, int32_t slot) {
  FontDownload& download = pdev.Download;
  const bool again = pdev.Param("MCFontEnabled"_param) >= kTurnedFontsOnly && !download.Rotated;
  download.Rotated |= again;
  SelectFont(pdev, slot);
  SendModelEscape(pdev, "DlFontEnd"_slot);
  download.State = Pass::Idle;
  return again;
}

// Returns the number of the font whose slot and key are in the record, or 0.
int32_t FindCardFont(const DriverPdev& pdev, RecordView record) {
  for (int32_t number = 1; const DeviceFont* const font = GetModelFont(pdev, number); ++number)
    if (font->CardSlot == SlotOf(pdev, record) && font->Number == record.Short(4)) return number;
  return 0;
}

void PrintAlphabets(DriverPdev& pdev, int32_t number, Point position) {
  const DeviceFont& font = *GetModelFont(pdev, number);
  const std::string_view lines[] = {base::TextOf(font.Family), "ABCDEFGHIJKLMNOPQRSTUVWXYZ",
                                    "abcdefghijklmnopqrstuvwxyz", "0123456789"};
  for (const std::string_view line : lines) {
    EmitAnsiText(pdev, {.Position = position, .Font = number, .Text = line});
    position.Y += font.Height;
  }
}

}  // namespace

int32_t SetDownloadParams(DriverPdev& pdev, RecordView record) {
  constexpr int kFontHeaderSize = 24;
  pdev.Download.State = Pass::Idle;
  pdev.Download.Rotated = pdev.Param("MCFontEnabled"_param) == kTurnedFontsOnly;
  pdev.Download.Params = record.Get<FontDownloadParams>(0);
  record.PutWord(offsetof(FontDownloadParams, HeaderSize), kFontHeaderSize);
  return kEscapeDone;
}

// Ends a pass over the font's characters. Returns whether the label program must send them again.
int32_t EndFontDownload(DriverPdev& pdev, RecordView record) {
  FontDownload& download = pdev.Download;
  const bool goesOn = download.State != Pass::Bitmaps || FinishFont(pdev, SlotOf(pdev, record));
  record.PutWord(6, goesOn);
  if (!goesOn) return kEscapeDone;
  if (download.State == Pass::Idle) StartFontDownload(pdev);
  download.State = download.State == Pass::Idle ? Pass::Headers : Pass::Bitmaps;
  download.DataOffset = 0;
  download.LastChar = (pdev.Param("MCCharLower"_param) - 1) & 0xFF;
  return kEscapeDone;
}

int32_t DownloadCharacter(DriverPdev& pdev, RecordView record) {
  FontDownload& download = pdev.Download;
  auto c = ReadCharacter(pdev, record);
  if (!c || download.State == Pass::Idle) return 0;
  if (download.Rotated) c = RotateCharBitmap(*c);
  if (c->Code >= download.LastChar)
    record.PutWord(19,
                   download.State == Pass::Headers ? SendHeader(pdev, *c) : SendBitmap(pdev, *c));
  download.LastChar = c->Code;
  return kEscapeDone;
}

int32_t DeleteDownloadedFont(DriverPdev& pdev, RecordView record) {
  const int32_t number = FindCardFont(pdev, record);
  if (number == 0) return 0;
  ResetObjectParams(pdev);
  pdev.SetParams({{"MCID"_param, SlotOf(pdev, record)}, {"ID"_param, number}});
  SendModelEscape(pdev, "DlFontDelete"_slot);
  return kEscapeDone;
}

int32_t PrintFontSamples(DriverPdev& pdev, RecordView record) {
  const int32_t number = FindCardFont(pdev, record);
  if (number == 0) return 0;
  const bool hasText = record.RecordLength() >= 9;
  const std::string_view text = hasText ? record.Bytes(8, record.Short(6)) : "";
  PrintTestLabel(pdev, [&](Point corner) {
    if (hasText)
      EmitTextObject(pdev, {.Position = corner, .Font = number, .Text = text});
    else
      PrintAlphabets(pdev, number, corner);
  });
  return kEscapeDone;
}

}  // namespace thermdrv
