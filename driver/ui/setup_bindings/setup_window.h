// The base of Advanced Setup and of the windows that open from it: it moves values between the
// DEVMODE and the controls that the binding tables name. What one family does beyond that is
// written as functions over this class.
#pragma once

#include "base/one_of.h"
#include "driver/ui/frame/page.h"
#include "driver/ui/setup_bindings/binding_tables.h"

namespace thermui {

using base::IsOneOf;

class SetupWindow : public Page {
 public:
  // For a window that opens from the page; they all share one help topic.
  SetupWindow(PageData& data, int templateNumber)
      : SetupWindow(data, templateNumber, data.Family() + 50) {}

  // Stores clicks and checks edits before the window's own handling.
  void Command(int control, Notification notification) override;

  void LoadSetupControls();
  void ReadSetupControls();
  void ApplySetupEnableRules();
  SetupBindings& Bindings() { return FBindings; }

  using Page::Capability, Page::Data, Page::Family, Page::Param, Page::SetParam;

  bool IsChecked(int control) const { return Controls().IsChecked(control); }
  int Selection(int list) const { return Controls().Selection(list); }
  int32_t Number(int edit) const { return GetDlgItemInt(Controls(), edit); }
  // The digits that the text begins with.
  int32_t LeadingNumber(int edit, size_t longest) const;
  int32_t Length(int edit) const;

  void Check(ControlList controls, bool checked = true) const;
  void Uncheck(ControlList controls) const { Check(controls, false); }
  void Enable(ControlList controls, bool enabled = true) const;
  void Disable(ControlList controls) const { Enable(controls, false); }
  void EnableRange(int first, int last, bool enabled) const;
  void Show(ControlList controls, bool shown = true) const;
  void SetNumber(int edit, int32_t number) const { SetDlgItemInt(Controls(), edit, number); }
  void ShowLength(int edit, int32_t tenths) const;
  // With the fields of a resource string.
  void FillList(int list, int string, int selection) const;

  // The colour buttons stand for the parameters from TCSel0 on.
  void ShowColors() const;
  void ChooseColor(int button) const;

  // As a job of its own. The printer's queue shows what becomes of it.
  void Send(const char16_t* documentName, std::string_view bytes) const;

 protected:
  SetupWindow(PageData& data, int templateNumber, int helpTopic)
      : Page(data, templateNumber, helpTopic), FBindings(BindingsOf(templateNumber)) {}

  // Null when Advanced Setup is not open.
  Window* PageWindow() const { return Data().WindowOf(Family()); }

 private:
  static constexpr int kAllControls = -1;

  int32_t Value(int param) const;
  void Store(int param, int32_t value) const;
  void ShowLengths() const;
  void StoreLengths() const;
  void StoreClickedSetupButton(int control);
  void ValidateSetupEdits(int control) const;
  std::pair<int32_t, int32_t> RangeOf(const LengthBinding& row) const;
  bool Holds(const EnableRule& rule) const;
  void FollowFamilyLists(int control) const;

  SetupBindings FBindings;
};

// Cuts toward zero. Stored settings can hold any value, so the result is kept within 32 bits.
int32_t Truncate(double value);

}  // namespace thermui
