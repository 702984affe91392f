// The functions of SetupWindow that code for single printer families uses to read and change
// controls.
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/frame/raw_document.h"
#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {
namespace {

constexpr int kFirstColorButton = 138;

int ColorParam(int button) {
  return "TCSel0"_param + button - kFirstColorButton;
}

}  // namespace

int32_t SetupWindow::LeadingNumber(int edit, size_t longest) const {
  return ParseDecimal(GetDlgItemTextA(Controls(), edit, longest));
}

int32_t SetupWindow::Length(int edit) const {
  return GetDlgItemLength(Controls(), DevMode(), edit);
}

void SetupWindow::Check(ControlList controls, bool checked) const {
  for (const int control : controls) Controls().SetChecked(control, checked);
}

void SetupWindow::Enable(ControlList controls, bool enabled) const {
  EnableControls(Controls(), controls, enabled);
}

void SetupWindow::EnableRange(int first, int last, bool enabled) const {
  for (int control = first; control <= last; ++control) Controls().Enable(control, enabled);
}

void SetupWindow::Show(ControlList controls, bool shown) const {
  ShowControls(Controls(), controls, shown);
}

void SetupWindow::ShowLength(int edit, int32_t tenths) const {
  SetDlgItemLength(Controls(), edit, DevMode(), tenths);
}

void SetupWindow::FillList(int list, int string, int selection) const {
  FillListW(Controls(), list, LoadResString(string), selection);
}

void SetupWindow::ShowColors() const {
  for (const int button : {138, 139, 140, 141, 143})
    Controls().SetColor(button, Param(ColorParam(button)));
}

void SetupWindow::ChooseColor(int button) const {
  if (const auto color = Controls().ChooseColor(Param(ColorParam(button))))
    SetParam(ColorParam(button), static_cast<int32_t>(*color));
  ShowColors();
}

void SetupWindow::Send(const char16_t* documentName, std::string_view bytes) const {
  SendRawDocument(Data(), documentName, bytes);
}

}  // namespace thermui
