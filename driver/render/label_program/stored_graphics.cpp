// Manages the graphics that remain in the printer's memory from job to job.
#include <algorithm>
#include <vector>

#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/model_escapes.h"
#include "driver/render/elements/placement.h"
#include "driver/render/graphics/graphic_data.h"
#include "driver/render/label_program/handlers.h"
#include "driver/render/label_program/memory_cards.h"
#include "driver/render/label_program/test_label.h"

namespace thermdrv {
namespace {

// Lower numbers are reserved for the graphics of a page.
constexpr int32_t kFirstStoredNumber = 1000;

struct RecallOptions {
  int32_t Rotation = 0;
  bool MirrorsX = false, MirrorsY = false;
  int32_t XExp = 1, YExp = 1;
};

// Returns the stored graphic whose slot and key are in the record, or null.
const StoredGraphic* FindStoredGraphic(const DriverPdev& pdev, RecordView record) {
  const std::vector<StoredGraphic>& graphics = pdev.Model->StoredGraphics;
  const auto found = std::ranges::find_if(graphics, [&](const StoredGraphic& graphic) {
    return graphic.CardSlot == SlotOf(pdev, record) && graphic.DownloadID == record.Short(4);
  });
  return found == graphics.end() ? nullptr : &*found;
}

void SelectGraphic(DriverPdev& pdev, int32_t slot, int32_t key) {
  ResetObjectParams(pdev);
  pdev.SetParams({{"MCID"_param, slot}, {"ID"_param, kFirstStoredNumber + key}});
}

// Returns the slot whose size limits the graphic, or null. One family numbers its cards without the
// empty slots before them.
const MemoryCardSlot* SlotThatHolds(const DriverPdev& pdev, int32_t slot) {
  if (pdev.Family() == 223)
    for (const MemoryCardSlot& before : pdev.Model->MemoryCards) {
      if (before.Flags & kCardSlot) break;
      slot += before.Flags == 0;
    }
  return FindCardSlot(pdev, slot);
}

// Reverses the order of the rows and pads them with white to a multiple of 32 dots.
BitRows UpsideDown(const BitRows& picture, std::vector<uint8_t>& bits) {
  const int stride = (picture.Width + 31) / 32 * 4;
  bits.assign(size_t(stride) * picture.Height, 0xFF);
  for (int y = 0; y < picture.Height; ++y) {
    uint8_t* const row = bits.data() + size_t(stride) * (picture.Height - 1 - y);
    std::ranges::copy(picture.Row(y), row);
    if (picture.Width % 8 != 0) row[picture.Width / 8] |= 0xFF >> picture.Width % 8;
  }
  return {bits.data(), 8 * stride, picture.Height, stride};
}

bool Recall(DriverPdev& pdev, const StoredGraphic& graphic, Point corner,
            const RecallOptions& options) {
  constexpr int32_t kIsStored = 4;
  const int32_t pageRotation = GetPageRotation(pdev);
  const int32_t rotation = (pageRotation + options.Rotation) & 3;
  int32_t across = options.XExp * graphic.Width, down = options.YExp * graphic.Height;
  const bool turnsInsideItsBox = pdev.Family() == 231;
  if ((turnsInsideItsBox ? pageRotation : rotation) % 2 != 0) std::swap(across, down);
  const Rect area = MapRectToDevice(pdev, Rect::At(corner, across, down));
  const bool anchorsTopLeft = pdev.Family() == 224;
  const Point anchor =
      GetAnchorPoint(area, {}, anchorsTopLeft ? 0 : rotation, pdev.Param("TopDown"_param));

  SelectGraphic(pdev, graphic.CardSlot, graphic.DownloadID);
  pdev.SetParams({{"x"_param, anchor.X},
                  {"y"_param, anchor.Y},
                  {"Rot"_param, rotation},
                  {"xExp"_param, options.XExp},
                  {"yExp"_param, options.YExp},
                  {"width"_param, graphic.Width},
                  {"height"_param, graphic.Height},
                  {"CharNum"_param, ElementNumber(pdev)},
                  {"Color"_param, pdev.ColorPlane},
                  {"Side"_param, pdev.Side},
                  {"Flag"_param, kIsStored | options.MirrorsX | options.MirrorsY << 1}});
  return EmitElementEscape(pdev, "DlGrRecall"_slot, ElementFlagsNow(pdev, kRecalledGraphicElement),
                           graphic.RecallTemplate);
}

}  // namespace

int32_t DownloadGraphic(DriverPdev& pdev, RecordView record) {
  const int32_t slot = SlotOf(pdev, record);
  const MemoryCardSlot* const card = SlotThatHolds(pdev, slot);
  BitRows picture = {
      .Width = record.Short(260), .Height = record.Short(262), .Stride = record.Short(264)};
  const int32_t size = picture.Height * picture.Stride;
  if (!card || size >= card->Size) return 0;
  if (picture.Width <= 0 || picture.Height <= 0 || picture.Stride < picture.RowBytes()) return 0;
  picture.Data = record.Span(280, size).data();
  std::vector<uint8_t> turned;
  if (pdev.Param("TopDown"_param)) picture = UpsideDown(picture, turned);

  const PcxGraphic pcx = EncodePcxGraphic(pdev, picture);
  SelectGraphic(pdev, slot, record.Short(266));
  pdev.SetParams(
      {{"Size"_param, pcx.Size}, {"width"_param, picture.Width}, {"height"_param, picture.Height}});
  SendModelEscape(pdev, "DlGrStart"_slot);
  WriteGraphicBytes(pdev, pcx.Bytes);
  SendModelEscape(pdev, "DlGrEnd"_slot);
  record.PutWord(268, size);
  return kEscapeDone;
}

int32_t DeleteDownloadedGraphic(DriverPdev& pdev, RecordView record) {
  const StoredGraphic* const graphic = FindStoredGraphic(pdev, record);
  if (!graphic) return 0;
  SelectGraphic(pdev, graphic->CardSlot, graphic->DownloadID);
  return SendModelEscape(pdev, "DlGrDelete"_slot);
}

int32_t ListStoredGraphics(DriverPdev& pdev, RecordView record) {
  constexpr int kEntrySize = 266;
  const std::vector<StoredGraphic>& graphics = pdev.Model->StoredGraphics;
  if (record.IsPresent() && record.RecordLength() > kEntrySize) return 0;
  for (size_t i = 0; record.IsPresent() && i < graphics.size(); ++i) {
    const RecordView entry = record.Part(kEntrySize * i, kEntrySize);
    const StoredGraphic& graphic = graphics[i];
    entry.PutWord(2, graphic.CardSlot - FirstMemoryCardSlot(pdev));
    entry.PutText(4, 256, graphic.Name);
    PutWords(entry, 260, {graphic.Width, graphic.Height, graphic.DownloadID});
  }
  return static_cast<int32_t>(graphics.size());
}

int32_t RecallGraphic(DriverPdev& pdev, RecordView record) {
  const StoredGraphic* const graphic = FindStoredGraphic(pdev, record);
  return graphic && Recall(pdev, *graphic, pdev.ElementRect.TopLeft(),
                           {record.Short(6), record.Short(8) != 0, record.Short(10) != 0,
                            record.Short(12), record.Short(14)});
}

int32_t RecallGraphicAt(DriverPdev& pdev, RecordView record) {
  const StoredGraphic* const graphic = FindStoredGraphic(pdev, record);
  PrintTestLabel(pdev, [&](Point corner) {
    if (graphic) Recall(pdev, *graphic, corner, {});
  });
  return kEscapeDone;
}

}  // namespace thermdrv
