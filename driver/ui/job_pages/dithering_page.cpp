#include "driver/ui/job_pages/dithering_page.h"

namespace thermui {
namespace {

constexpr ControlList kTypes = {101, 102, 103, 104};
constexpr int kPreview = 121;
constexpr Bitmap kPreviews[] = {Bitmap::DitherSmooth, Bitmap::DitherScanned, Bitmap::DitherDetail,
                                Bitmap::DitherNone};

}  // namespace

void DitheringPage::Init() {
  CheckRadio(Controls(), kTypes, Param("DitherType"_param));
  ShowPreview();
}

void DitheringPage::Apply() {
  SetParam("DitherType"_param, CheckedRadio(Controls(), kTypes));
}

void DitheringPage::ShowPreview() {
  Controls().SetPicture(kPreview, {kPreviews[CheckedRadio(Controls(), kTypes)]});
}

}  // namespace thermui
