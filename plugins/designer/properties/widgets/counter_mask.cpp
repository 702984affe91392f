#include "plugins/designer/properties/widgets/counter_mask.h"

#include "model/document/masks/mask.h"
#include "model/document/widgets/counter.h"

namespace orv {

void FitMaskToCounter(TzelMask& mask, const TzelCounter& counter) {
  const TzelNumberBase kind = counter.KindOfCounter();
  const TPartUpdate update(mask);
  mask.SetMissingChar(kind == TzelNumberBase::zelnbAlpha ? u'A' : u'0');
  mask.SetDigitsAfterComma(0);
  mask.SetIncludeMaskChars(true);
  mask.SetDigits(
      static_cast<int>(TzelUtils::ConvertValueToStr(counter.GetMaxValue(), kind).size()));
}

}  // namespace orv
