#include "driver/ui/stocks/value_lists.h"

#include <algorithm>
#include <array>

#include "base/text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/length_fields.h"

namespace thermui {
namespace {

enum ModelText { kDarknessLimits, kSpeedLimits, kSpeedUnit };

constexpr int32_t kDefault = -30001, kWax = -30002, kLastMarker = -30005;
// Followed by the names for resin, for both, and for "do not send".
constexpr int kDefaultName = 252, kWaxName = 300;
constexpr char kInchMark[] = "\"/s";

std::vector<int32_t> ReadList(const PrinterModel& model, ModelText text) {
  std::array<int32_t, 64> values;
  values.fill(kNoListValue);
  ParseIntList(model.Strings[text], values, kNoListValue);
  return {values.begin(), std::ranges::find(values, kNoListValue)};
}

bool IsMarker(int32_t value) {
  return value <= kDefault && value >= kLastMarker;
}

std::u16string MarkerName(int32_t marker) {
  return LoadResString(marker == kDefault ? kDefaultName : kWaxName + (kWax - marker));
}

class SpeedScale {
 public:
  SpeedScale(const PrinterModel& model, int32_t lengthUnit) : FUnit(model.Strings[kSpeedUnit]) {
    const bool inches = FUnit == "inch/s" || FUnit == kInchMark;
    const int32_t base = inches ? 2540 : FUnit == "mm/s" ? 100 : FUnit == "cm/s" ? 1000 : 0;
    if (base == 0) return;
    const int32_t given = model.Capabilities["SpeedFactor"_param];
    const int32_t factor = given == 0 ? 1 : given;
    FStep = base / factor;
    FDivisor = factor;
    if (lengthUnit == kMillimetre) Convert(10, "mm/s");
    if (lengthUnit == kCentimetre) Convert(100, "cm/s");
    if (lengthUnit == kInch) Convert(254, inches ? FUnit : kInchMark);
    FInQuarters = lengthUnit == kInch && !inches;
  }

  const std::string& Unit() const { return FUnit; }

  std::u16string Format(int32_t speed) const {
    if (FDivisor == 0) return Decimal(speed);
    const int64_t tenths = FStep * speed / FDivisor;
    const int64_t scaled = FInQuarters ? (tenths * 40 + 50) / 100 * 25 : tenths;
    const int64_t one = FInQuarters ? 100 : 10;
    if (scaled % one == 0) return Decimal(scaled / one);
    return Decimal(scaled / one) + u'.' + Decimal(std::abs(scaled % one));
  }

 private:
  void Convert(int32_t divisor, std::string unit) {
    FDivisor = divisor;
    FUnit = std::move(unit);
  }

  std::string FUnit;
  int64_t FStep = 0;  // hundredths of a millimetre a second
  int64_t FDivisor = 0;
  bool FInQuarters = false;
};

}  // namespace

std::vector<ListValue> DarknessValues(const PrinterModel& model) {
  std::vector<ListValue> values;
  for (const int32_t value : ReadList(model, kDarknessLimits))
    values.push_back({value, IsMarker(value) ? MarkerName(value) : Decimal(value)});
  return values;
}

SpeedList SpeedValues(const PrinterModel& model, int32_t lengthUnit) {
  const SpeedScale scale(model, lengthUnit);
  // Instead of a unit, a model can have a name for each speed.
  const std::vector<std::u16string> names = SplitFields(base::DecodeBytes(scale.Unit()));
  const bool named = names.size() > 1;
  SpeedList list{{}, named ? u"" : names.front()};
  for (const int32_t value : ReadList(model, kSpeedLimits)) {
    const size_t index = list.Values.size();
    std::u16string text;
    if (IsMarker(value))
      text = value == kLastMarker ? Translate("Max") : MarkerName(value);
    else if (!named)
      text = scale.Format(value);
    else if (index < names.size())
      text = names[index];
    list.Values.push_back({value, text});
  }
  return list;
}

}  // namespace thermui
