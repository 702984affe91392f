// The base class of Advanced Setup and of the windows that open from it. It copies values between
// the DEVMODE and the controls that the binding tables name. Code for single printer families is in
// functions that take a SetupWindow.
#pragma once

#include "base/one_of.h"
#include "driver/ui/frame/page.h"
#include "driver/ui/setup_bindings/binding_tables.h"

namespace thermui {

using base::IsOneOf;

class SetupWindow : public Page {
 public:
  // For a window that opens from Advanced Setup; these windows share one help topic.
  SetupWindow(PageData& data, int templateNumber)
      : SetupWindow(data, templateNumber, data.Family() + 50) {}

  // Stores clicked buttons and checks edited numbers, then calls the derived class's OnCommand.
  void Command(int control, Notification notification) override;

  void LoadSetupControls();
  void ReadSetupControls();
  void ApplySetupEnableRules();
  SetupBindings& Bindings() { return FBindings; }

  using Page::Capability, Page::Data, Page::Family, Page::Param, Page::SetParam;

  bool IsChecked(int control) const { return Controls().IsChecked(control); }
  int Selection(int list) const { return Controls().Selection(list); }
  int32_t Number(int edit) const { return GetDlgItemInt(Controls(), edit); }
  // Returns the number at the beginning of the control's text.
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
  // Fills a list with the fields of a resource string.
  void FillList(int list, int string, int selection) const;

  // The colour buttons show and change the parameters from TCSel0 on.
  void ShowColors() const;
  void ChooseColor(int button) const;

  // Sends the bytes to the printer as a job of their own. The printer's queue shows its progress.
  void Send(const char16_t* documentName, std::string_view bytes) const;

 protected:
  SetupWindow(PageData& data, int templateNumber, int helpTopic)
      : Page(data, templateNumber, helpTopic), FBindings(BindingsOf(templateNumber)) {}

  // Returns the window of Advanced Setup, or null when that page is not open.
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

// Rounds toward zero and limits the result to 32 bits, because stored settings can have any value.
int32_t Truncate(double value);

}  // namespace thermui
