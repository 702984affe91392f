// Draws the objects that a label program has announced.
#include <algorithm>
#include <vector>

#include "driver/render/barcodes/barcode_object.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/graphics/formats/lz.h"
#include "driver/render/graphics/graphic_object.h"
#include "driver/render/label_program/handlers.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {
namespace {

template <typename Shape>
int32_t Add(DriverPdev& pdev, const Shape& shape) {
  return AddPageElement(pdev, pdev.ElementRect, shape) ? kEscapeDone : kEscapeRefused;
}

// Converts a size in dots to the font's scale factors. A negative height excludes the leading. A
// width of 0 keeps the font's proportions.
Point FontSize(const DeviceFont& font, int32_t width, int32_t height) {
  const int32_t wanted = std::abs(height);
  const int32_t own = font.Height - (height < 0 ? font.IntLeading : 0);
  if (font.VectorFont) {
    const bool takesWidth = width != 0 && font.VectorFont != 2;
    return {takesWidth ? width : own != 0 ? wanted * font.Width / own : 0, wanted};
  }
  const int32_t factor = own > 0 && wanted > own ? wanted / own : 1;
  return {font.Width > 0 && width >= font.Width ? width / font.Width : factor, factor};
}

}  // namespace

int32_t AddBoxElement(DriverPdev& pdev, RecordView record) {
  BoxShape box = {record.Short(2), record.Short(4)};
  if (record.Word(0) > 6) {
    box.LineStyle = record.Long(6);
    box.Rounded = record.Short(10);
    box.FillStyle = record.Long(12);
  }
  return Add(pdev, box);
}

int32_t AddLineElement(DriverPdev& pdev, RecordView record) {
  return Add(pdev, record.IsPresent() ? LineShape{record.Long(4)} : LineShape{});
}

int32_t AddEllipseElement(DriverPdev& pdev, RecordView record) {
  return Add(pdev, EllipseShape{record.Short(2), record.Long(4), record.Long(8)});
}

int32_t AddInverseElement(DriverPdev& pdev, RecordView record) {
  return Add(pdev, record.IsPresent() ? InverseShape{record.Short(2)} : InverseShape{});
}

int32_t AddBarcodeElement(DriverPdev& pdev, RecordView record) {
  const auto rect = BeginPageElement(pdev, pdev.ElementRect);
  return rect && DrawBarcodeObject(pdev, *rect, record) ? kEscapeDone : kEscapeRefused;
}

int32_t AddTextElement(DriverPdev& pdev, RecordView record) {
  constexpr int kLongForm = 113;
  const int32_t number = FindModelFontByName(pdev, record.Text(2, 32));
  const DeviceFont* const font = GetModelFont(pdev, number);
  if (!font) return kEscapeRefused;
  Point size = FontSize(*font, record.Short(34), record.Short(36));
  if (GetPageRotation(pdev) % 2 != 0) size.Y /= std::max(pdev.Param("HDPIRatio"_param), 1);

  const bool isLong = record.RecordLength() >= kLongForm;
  const int lengthAt = isLong ? 110 : 44;
  const Rect& box = pdev.ElementRect;
  EmitTextObject(pdev, {.Position = box.TopLeft(),
                        .Width = box.Width(),
                        .Height = box.Height(),
                        .Font = number,
                        .XExp = size.X,
                        .YExp = size.Y,
                        .Pitch = record.Short(38),
                        .Rotation = record.Short(40),
                        .Text = record.Bytes(lengthAt + 2, record.Short(lengthAt)),
                        .Map = true,
                        .Flags = record.Word(42),
                        .Scale = isLong ? record.Short(44) : 100,
                        .LineCount = isLong ? std::max<int32_t>(record.Short(46), 1) : 1,
                        .Color = pdev.ColorPlane,
                        .Reference = box});
  return kEscapeDone;
}

int32_t AddPackedGraphic(DriverPdev& pdev, RecordView record) {
  constexpr uint16_t kPacked = 1, kPrinterFormat = 2;
  // Enough for a label of five metres at 600 dots per inch. A few packed bytes could claim a
  // gigabyte.
  constexpr int64_t kLargestPicture = 32 << 20;
  constexpr int kDataAt = 14;
  const auto [x, y] = pdev.ElementRect.TopLeft();
  BitRows picture = {
      .Width = record.Short(2), .Height = record.Short(4), .Stride = record.Short(6)};
  const uint16_t flags = record.Word(8);
  if (picture.Width < 0 || picture.Height < 0) return kEscapeRefused;
  if (flags == kPrinterFormat) {
    EmitPrinterFormatGraphic(pdev, x, y, picture.Width, picture.Height,
                             record.Span(kDataAt, record.Long(10)));
    return kEscapeDone;
  }

  const int64_t size = int64_t{picture.Height} * picture.Stride;
  if (picture.Stride < picture.RowBytes() || size > kLargestPicture) return kEscapeRefused;
  std::vector<uint8_t> unpacked;
  if (flags & kPacked) {
    const Bytes packed = record.Span(kDataAt, record.Long(10));
    unpacked.assign(size, 0xFF);
    UnpackLzData(packed, unpacked);
  }
  picture.Data = flags & kPacked ? unpacked.data() : record.Span(kDataAt, size).data();
  EmitGraphicObject(pdev, x, y, picture);
  return kEscapeDone;
}

}  // namespace thermdrv
