#include "driver/ui/family_lists/stock_media.h"

#include "base/one_of.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/length_fields.h"

namespace thermui {
namespace {

enum PaperType { kDieCut, kBlowHole, kBlackLine, kContinuous };

constexpr ControlList kPaperTypes = {153, 130, 107, 152};
constexpr int kGap = 106, kOffset = 131, kMarkLength = 150;
constexpr ControlList kGapAndOffsetControls = {154, kGap, 118, 155, kOffset, 127};
constexpr ControlList kMarkControls = {151, kMarkLength, 141};

bool HasMarkLength(const PageData& data) {
  return data.Family() == 236;
}

// The record's GapOffset is the registration offset, and its RegOffset the length of the mark.
void SetMedia(StockRecord& stock, int type, int32_t gap, int32_t offset, int32_t markLength) {
  stock.PaperType = static_cast<uint16_t>(type);
  stock.Gap = static_cast<uint16_t>(gap);
  stock.GapOffset = static_cast<uint16_t>(offset);
  stock.RegOffset = static_cast<uint16_t>(markLength);
  stock.Size = sizeof stock;
}

void TakeMediaOfDevMode(const PageData& data, StockRecord& stock) {
  constexpr PaperType kByPrintMode[] = {kDieCut, kBlowHole, kContinuous, kBlackLine};
  constexpr PaperType kByMediaType[] = {kContinuous, kBlackLine, kDieCut, kBlowHole};
  const auto type = [&](const PaperType(&types)[4], int param) {
    const auto value = static_cast<uint32_t>(data.Param(param));
    return value < std::size(types) ? types[value] : kDieCut;
  };
  const int32_t gap = data.Param("GapLen"_param);
  if (HasMarkLength(data))
    SetMedia(stock, type(kByPrintMode, "PrintMode"_param), gap, data.Param("Unit2"_param),
             data.Param("Unit1"_param));
  else
    SetMedia(stock, type(kByMediaType, "MediaType"_param), gap, data.Param("GapOffset"_param), 0);
}

}  // namespace

bool StocksCarryMedia(const PageData& data) {
  return base::IsOneOf(data.Family(), 236, 238);
}

void UpdateStockMediaControls(Window& window, PageData& data, int position, bool disable) {
  if (!StocksCarryMedia(data)) return;
  const bool isStock = position >= 1 && position <= std::ssize(data.Model->Stocks);
  StockRecord own;
  StockRecord& stock = isStock ? data.Model->Stocks[position - 1] : own;
  if (!isStock || stock.Size != sizeof stock) TakeMediaOfDevMode(data, stock);

  CheckRadio(window, kPaperTypes, stock.PaperType);
  const auto show = [&](int control, uint16_t length) {
    SetDlgItemLength(window, control, data.DevMode, static_cast<int16_t>(length));
  };
  show(kGap, stock.Gap);
  show(kOffset, stock.GapOffset);
  if (HasMarkLength(data)) show(kMarkLength, stock.RegOffset);
  EnableControls(window, kMarkControls,
                 HasMarkLength(data) && base::IsOneOf(stock.PaperType, kBlowHole, kBlackLine));
  if (!disable) return;
  for (const ControlList controls : {kPaperTypes, kGapAndOffsetControls, kMarkControls})
    EnableControls(window, controls, !isStock);
}

void EnableMediaLengths(Window& window, const PageData& data) {
  const int type = CheckedRadio(window, kPaperTypes);
  EnableControls(window, kGapAndOffsetControls, type != kContinuous);
  EnableControls(window, kMarkControls,
                 HasMarkLength(data) && base::IsOneOf(type, kBlowHole, kBlackLine));
  ShowControls(window, kMarkControls, HasMarkLength(data));
}

void ReadStockMedia(const Window& window, const PageData& data, StockRecord& stock) {
  const auto length = [&](int control) { return GetDlgItemLength(window, data.DevMode, control); };
  SetMedia(stock, CheckedRadio(window, kPaperTypes), length(kGap), length(kOffset),
           HasMarkLength(data) ? length(kMarkLength) : stock.RegOffset);
}

}  // namespace thermui
