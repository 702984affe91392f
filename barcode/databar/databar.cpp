// The entry points of the DataBar family.
#include "barcode/barq2d.h"
#include "barcode/databar/layout.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/gs1/compaction.h"
#include "barcode/gs1/element_strings.h"

namespace barq::databar {
namespace {

enum Symbology { kOmnidirectional = 29, kLimited = 30, kExpanded = 31 };

constexpr int kStacked = 2;
constexpr int kStackedOmnidirectional = 8;  // together with kStacked

constexpr size_t kArticleDigits = 13;
constexpr size_t kMostExpandedText = 74;
constexpr int kMostSegments = 22;

struct Request {
  int32_t Module;
  int32_t Height;
  int32_t Symbology;
  int32_t Mode;
};

// The article number without its check digit. A character that is no digit counts as 0 and sets
// Valid to false.
struct ArticleNumber {
  explicit ArticleNumber(std::u16string_view data) : Valid(data.size() <= kArticleDigits) {
    if (!Valid) return;
    for (const char16_t unit : data) {
      const int digit = isunidigit(unit);
      Valid = Valid && digit >= 0;
      Value = 10 * Value + static_cast<uint64_t>(std::max(0, digit));
    }
  }
  bool Valid;
  uint64_t Value = 0;
};

// Returns whether a 16-bit word can hold the length. Rows without pixels are refused later, when
// they are drawn.
bool IsLength(int32_t pixels) {
  return pixels >= 0 && pixels <= 0xFFFF;
}

Stacking StackingOf(int mode) {
  if ((mode & kStacked) == 0) return Stacking::None;
  return (mode & kStackedOmnidirectional) != 0 ? Stacking::Omnidirectional : Stacking::Plain;
}

// Returns the number of segments in a row. Rows consist of pairs. Below a composite component they
// need at least two pairs.
size_t SegmentsPerRow(int mode, bool hasComposite) {
  if (mode == 1) return kMostSegments;
  return std::clamp(std::min(mode, kMostSegments) + mode % 2, hasComposite ? 4 : 2, kMostSegments);
}

int ColumnsOf(const Request& request) {
  if (request.Symbology == kLimited) return 3;
  return request.Symbology == kOmnidirectional && StackingOf(request.Mode) != Stacking::None ? 2
                                                                                             : 4;
}

// Draws the symbol. The picture is empty when the data can't be encoded. For wrong data, a
// substitute is drawn and `failed` is set.
Picture Draw(const Request& request, std::u16string_view data, const Composite& composite,
             const Dimensions& size, bool& failed) {
  const bool linkage = !composite.Rows.empty();
  if (request.Symbology == kExpanded) {
    CompactText text(data);
    if (!text.Valid || text.Text.size() > kMostExpandedText) {
      failed = true;
      text.Text = std::string(kArticleDigits, '0');
    }
    std::vector<ModuleRow> rows =
        RSS14Eenc(text.Text, SegmentsPerRow(request.Mode, linkage), linkage);
    return rows.empty() ? Picture{} : LayOutExpanded(std::move(rows), composite, size);
  }
  const ArticleNumber number(data);
  failed = failed || !number.Valid;
  if (request.Symbology == kOmnidirectional)
    return LayOut(RSS14enc(number.Value, linkage), StackingOf(request.Mode), composite, size);
  const std::optional<ModuleRow> row = RSS14Lenc(number.Value, linkage);
  return row ? LayOutLimited(*row, composite, size) : Picture{};
}

int32_t rssmain(const Request& request, std::u16string_view data, std::u16string_view compositeData,
                int32_t compositeRowHeight, const LineBuffers& buffers) {
  const bool known = request.Symbology == kOmnidirectional || request.Symbology == kLimited ||
                     (request.Symbology == kExpanded && request.Mode > 0);
  const int rowModules = compositeRowHeight == -1 ? 2 : compositeRowHeight;
  if (!known || request.Module < 1 || !IsLength(request.Module) || !IsLength(request.Height) ||
      !IsLength(rowModules)) {
    WriteLines({}, 1, buffers);
    return 1;
  }
  bool failed = false;
  Composite composite;
  if (const CompactText text(compositeData); !text.Valid) {
    failed = true;
  } else if (!text.Text.empty()) {
    std::optional<Composite> encoded = EncodeComposite(text.Text, ColumnsOf(request));
    failed = !encoded;
    if (encoded) composite = std::move(*encoded);
  }
  const Dimensions size = {request.Module, request.Height, int64_t{rowModules} * request.Module};
  const Picture picture = Draw(request, data, composite, size, failed);
  const bool complete = WriteLines(picture, request.Module, buffers);
  return complete && !failed && !picture.Rows.empty() ? 0 : 1;
}

// Returns the 13 digits of an article number behind "(01)", or nullopt for any other data.
std::optional<std::u16string> ArticleOf(std::u16string_view data) {
  const ElementStrings elements = ParseElementStrings(data);
  if (!elements.Valid || elements.Data.size() != 16 || !elements.Data.starts_with(u"01"))
    return std::nullopt;
  return elements.Data.substr(2, kArticleDigits);
}

}  // namespace
}  // namespace barq::databar

using barq::databar::Request;

int32_t rss_Barcode(const char16_t* linearData, const char16_t* compositeData, uint16_t* words1,
                    uint16_t* words2, uint16_t* words3, uint16_t* words4, int32_t module,
                    int32_t height, int32_t symbology, int32_t mode, int32_t compositeRowHeight,
                    int32_t composite) {
  return barq::ResultOf([&] {
    return rssmain(Request{module, height, symbology, mode}, barq::DataOf(linearData),
                   barq::DataOf(composite != 0 ? compositeData : nullptr), compositeRowHeight,
                   {words1, words2, words3, words4});
  });
}

// Draws DataBar symbols without a composite component. The data must have application identifiers.
int32_t gs1databar_Barcode(const char16_t* data, uint16_t* words1, uint16_t* words2,
                           uint16_t* words3, uint16_t* words4, int32_t module, int32_t height,
                           int32_t symbology, int32_t mode) {
  constexpr int32_t kArticle = 36;
  constexpr int32_t kElements = 37;
  return barq::ResultOf([&] {
    std::u16string text(barq::DataOf(data));
    int32_t kind = barq::databar::kExpanded;
    if (symbology == kArticle) {
      const auto article = barq::databar::ArticleOf(text);
      if (!article) return 1;
      text = *article;
      kind = barq::databar::kOmnidirectional;
    } else if (symbology != kElements) {
      return 1;
    }
    return rssmain(Request{module, height, kind, mode}, text, {}, 0,
                   {words1, words2, words3, words4});
  });
}
