#include "driver/ui/family_lists/size_list_dialog.h"

#include <algorithm>

#include "driver/ui/frame/length_fields.h"
#include "driver/ui/frame/page.h"

namespace thermui {
namespace {

constexpr int kSizes = 157, kWidth = 161, kHeight = 162;
constexpr int kAdd = 163, kChange = 164, kDelete = 165;
constexpr ControlList kKinds = {159, 158, 160};  // kinds 1 to 3
constexpr int kMostSizes = 10;

// An entry holds its kind in the top two bits, then width and height in dots.
constexpr int kKindShift = 30, kWidthShift = 15;
constexpr uint32_t kDotsMask = 0x7FFF;

class SizeListDialog : public Page {
 public:
  explicit SizeListDialog(PageData& data) : Page(data, 141, data.Family()) {}

 private:
  void Init() override {
    for (const int unit : {127, 128}) SetDlgItemUnitName(Controls(), unit, DevMode());
    Controls().ClearItems(kSizes);
    for (int i = 0; i < kMostSizes; ++i)
      if (const int32_t entry = Param("TCSel0"_param + i)) Add(entry);
    CheckRadio(Controls(), kKinds, 2);
  }

  void Apply() override {
    for (int i = 0; i < kMostSizes; ++i)
      SetParam("TCSel0"_param + i, Controls().ItemData(kSizes, i));
  }

  void OnCommand(int control, Notification) override {
    const int selected = Controls().Selection(kSizes);
    if (control == kAdd) Add(PackSizeEntry());
    if (selected < 0) return;
    if (control == kSizes) ShowEntry(Controls().ItemData(kSizes, selected));
    if (control == kChange || control == kDelete) Controls().RemoveItem(kSizes, selected);
    if (control == kChange) {
      Add(PackSizeEntry());
      SelectItemData(Controls(), kSizes, PackSizeEntry());
    }
  }

  int64_t Resolution() const { return std::max(Param("VDPI"_param), 1); }
  int32_t LengthAt(uint32_t entry, int shift) const {
    return static_cast<int32_t>(((entry >> shift & kDotsMask) * 254 + Resolution() / 2) /
                                Resolution());
  }

  int32_t PackSizeEntry() const {
    const auto dots = [&](int control) {
      const int64_t length = GetDlgItemLength(Controls(), DevMode(), control);
      return static_cast<uint32_t>(
          std::clamp<int64_t>((length * Resolution() + Resolution() / 2) / 254, 0, kDotsMask));
    };
    const uint32_t kind = CheckedRadio(Controls(), kKinds, -1) + 1;
    return static_cast<int32_t>(kind << kKindShift | dots(kWidth) << kWidthShift | dots(kHeight));
  }

  std::u16string FormatSizeEntry(uint32_t entry) const {
    const uint32_t kind = entry >> kKindShift;
    std::u16string name = kind == 0 ? u"" : Controls().Text(kKinds.begin()[kind - 1]);
    std::erase(name, u'&');
    const int32_t unit = Param("UnitMM"_param);
    return FillIn(u"%s: %s, %s", {name, FormatLength(LengthAt(entry, kWidthShift), unit, u'.'),
                                  FormatLength(LengthAt(entry, 0), unit, u'.')});
  }

  void Add(int32_t entry) {
    if (Controls().ItemCount(kSizes) < kMostSizes && FindItemData(Controls(), kSizes, entry) < 0)
      Controls().AddItem(kSizes, FormatSizeEntry(entry), entry);
  }

  void ShowEntry(uint32_t entry) {
    SetDlgItemLength(Controls(), kWidth, DevMode(), LengthAt(entry, kWidthShift));
    SetDlgItemLength(Controls(), kHeight, DevMode(), LengthAt(entry, 0));
    CheckRadio(Controls(), kKinds, static_cast<int>(entry >> kKindShift) - 1);
  }
};

}  // namespace

int ShowSizeListDialog(PageData& data, Window& owner) {
  return SizeListDialog(data).ShowModal(owner);
}

}  // namespace thermui
