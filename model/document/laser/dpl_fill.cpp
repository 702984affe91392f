#include "model/document/laser/dpl_fill.h"

namespace orv {

void TzelDPLFillParamsStruct::Assign(const TzelDPLFillParamsStruct& source) {
  FValues = source.FValues;
}

const TPropertyTable& TzelDPLFillParamsStruct::Published() const {
  using T = TzelDPLFillParamsStruct;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::UseThisFill, &T::SetUseThisFill>("UseThisFill", "Boolean", "", kBooleanNames),
      Publish<&T::FillSpacing, &T::SetFillSpacing>("FillSpacing", "Single"),
      Publish<&T::Slope, &T::SetSlope>("Slope", "Integer"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLFillParamsStruct", kProperties};
  return kTable;
}

void TzelDPLFillParams::Assign(const TzelDPLFillParams& source) {
  FValues = source.FValues;
  FFill1.Assign(source.FFill1);
  FFill2.Assign(source.FFill2);
  FFill3.Assign(source.FFill3);
  FFill4.Assign(source.FFill4);
}

const TPropertyTable& TzelDPLFillParams::Published() const {
  using T = TzelDPLFillParams;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Bidirectional, &T::SetBidirectional>("Bidirectional", "Boolean", "",
                                                       kBooleanNames),
      Publish<&T::MarkFill, &T::SetMarkFill>("MarkFill", "Boolean", "", kBooleanNames),
      Publish<&T::MarkOutline, &T::SetMarkOutline>("MarkOutline", "Boolean", "", kBooleanNames),
      Publish<&T::Fill1>("Fill1", "TzelDPLFillParamsStruct"),
      Publish<&T::Fill2>("Fill2", "TzelDPLFillParamsStruct"),
      Publish<&T::Fill3>("Fill3", "TzelDPLFillParamsStruct"),
      Publish<&T::Fill4>("Fill4", "TzelDPLFillParamsStruct"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLFillParams", kProperties};
  return kTable;
}

}  // namespace orv
