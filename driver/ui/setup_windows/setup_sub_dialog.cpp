#include "driver/ui/setup_windows/setup_sub_dialog.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/exchange/exchange_client.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/printer/printer_values.h"
#include "driver/ui/printer/user_locale.h"
#include "driver/ui/setup_windows/frames.h"
#include "driver/ui/setup_windows/rfid_module_dialog.h"
#include "driver/ui/setup_windows/rfid_reader.h"
#include "driver/ui/setup_windows/setup_senders.h"

namespace thermui {
namespace {

// The characters around a variable's name. A parameter contains up to four of them, the first in
// its highest byte.
struct Delimiter {
  int Edit;
  int Param;
  const char* Default;
};
constexpr Delimiter kDelimiters[] = {{174, "Switch8"_param, "${"}, {175, "Switch9"_param, "}$"}};

std::string Unpacked(uint32_t packed) {
  std::string text;
  for (int shift = 24; shift >= 0; shift -= 8)
    if (const char character = static_cast<char>(packed >> shift)) text += character;
  return text;
}

int32_t Packed(std::string text) {
  text.resize(4);
  uint32_t packed = 0;
  for (const unsigned char character : text) packed = packed << 8 | character;
  return static_cast<int32_t>(packed);
}

// The lists of family 246's three windows.
struct ApplicatorList {
  int Template, List, String, Param;
};
constexpr ApplicatorList kApplicatorLists[] = {{296, 140, 599, "Switch5"_param},
                                               {296, 150, 600, "Switch6"_param},
                                               {296, 152, 601, "Switch7"_param},
                                               {396, 180, 602, 406},
                                               {396, 181, 603, 407},
                                               {396, 182, 604, 409},
                                               {396, 183, 605, 410},
                                               {396, 184, 606, 411},
                                               {446, 205, 607, 412},
                                               {446, 206, 608, 413}};

}  // namespace

void SetupSubDialog::Init() {
  if (TemplateNumber() == 608) {
    Bindings().SetLengthRange(200, 0, Capability("ConstPar1"_param));
    Bindings().SetLengthRange(198, 0, Capability("ConstPar2"_param));
  }
  LoadSetupControls();
  if (HasColors()) ShowColors();
  if (HasDelimiters()) InitDelimiters();
  InitApplicator();
  if (Family() == 248) InitRfidReader();
  if (Family() == 522) FillList(144, 299, Param("Switch11"_param));
  if (Family() == 209) FillList(142, 580, Capability("ConstPar8"_param));
  if (Family() == 519)
    for (const int label : {152, 155, 158}) Controls().SetText(label, u"‰");
  if (HasModeLists223(Data())) FillModeLists(Controls(), Data());
  if (Family() == 218 && PageWindow() && PageWindow()->IsChecked(102)) Disable({117, 118});
}

void SetupSubDialog::InitDelimiters() const {
  for (const Delimiter& delimiter : kDelimiters) {
    const int32_t packed = Param(delimiter.Param);
    Controls().LimitText(delimiter.Edit, 4);
    SetDlgItemTextA(Controls(), delimiter.Edit, packed ? Unpacked(packed) : delimiter.Default);
  }
  if (IsOneOf(Family(), 201, 508)) FillList(180, 581, Param("Switch2"_param));
  if (GetInstallNumber(107) != 323) Disable({173, 180});
}

void SetupSubDialog::InitApplicator() const {
  for (const ApplicatorList& row : kApplicatorLists)
    if (row.Template == TemplateNumber())
      FillList(row.List, row.List == 206 && Param(412) != 0 ? 609 : row.String, Param(row.Param));
  if (TemplateNumber() == 446) Controls().SetText(214, Controls().Text(214).substr(0, 6) + u"/s");
  EnableApplicatorGroups();
}

void SetupSubDialog::EnableApplicatorGroups() const {
  if (TemplateNumber() == 296) {
    EnableRange(141, 146, Selection(140) > 0);
    EnableRange(151, 168, Selection(150) > 0);
  } else if (TemplateNumber() == 396) {
    EnableRange(171, 179, Selection(180) > 0);
    EnableRange(181, 197, Selection(180) > 0);
  } else if (TemplateNumber() == 446) {
    Enable({203, 204, 209, 210, 213, 214}, Selection(205) <= 0);
  }
}

void SetupSubDialog::InitRfidReader() const {
  FillListW(Controls(), 129, u"EPC Class 1 Generation 2", 0);
  Check({156});
  if (PageWindow()) Controls().SetText(kRfidPowerEdit, PageWindow()->Text(kRfidPowerEdit));
  if (!CanChangePrinterData(Data().Printer)) Disable({127, 154});
}

void SetupSubDialog::Apply() {
  ReadSetupControls();
  for (const ApplicatorList& row : kApplicatorLists)
    if (row.Template == TemplateNumber() && Selection(row.List) >= 0)
      SetParam(row.Param, Selection(row.List));
  // The family's other window lacks these controls, and must not change their values.
  for (const Delimiter& delimiter : kDelimiters)
    if (HasDelimiters() && Controls().Has(delimiter.Edit))
      SetParam(delimiter.Param, Packed(GetDlgItemTextA(Controls(), delimiter.Edit)));
  if (IsOneOf(Family(), 201, 508) && Controls().Has(180)) SetParam("Switch2"_param, Selection(180));
  if (Family() == 248 && PageWindow() && Controls().Has(kRfidPowerEdit))
    PageWindow()->SetText(kRfidPowerEdit, Controls().Text(kRfidPowerEdit));
}

void SetupSubDialog::OnCommand(int control, Notification notification) {
  using namespace industrial_colors;
  if (HasColors() && IsOneOf(control, kRibbonOne, kRibbonTwo)) ChooseColor(control);
  if (TemplateNumber() == kRfidReaderWindow) OnRfidReaderCommand(*this, control, notification);
  if (IsOneOf(control, 198, 200) && notification == Notification::FocusLost &&
      Length(control) < (control == 198 ? 100 : 30))
    SetNumber(control, 0);
  OnFamilyCommand(control);
  SendTemplateCommand(control);
}

void SetupSubDialog::OnFamilyCommand(int control) {
  const int family = Family();
  if (control == 126 && IsOneOf(family, 216, 522)) Uncheck({171});
  if (control == 144 && family == 522) {
    Enable({145}, Selection(144) != 0);
    SetParam("Switch11"_param, Selection(144));
  }
  if (control == 205 && family == 246) FillList(206, Selection(205) == 0 ? 608 : 609, 0);
  if (IsOneOf(control, 140, 150, 180, 205)) EnableApplicatorGroups();
  if (control == 157 && IsOneOf(family, 200, 205, 206, 212, 217, 223, 227, 505, 514, 517))
    RfidModuleDialog(Data(), kSwitchedRfidModule).ShowModal(Controls());
  if (control == 178 && HasModeLists223(Data())) {
    ReadSetupControls();
    SendModelSetupCommands(*this);
  }
  if (control == 311 && HasModeLists223(Data())) {
    const WaitCursor busy(Controls());
    ShowPrinterMode(Controls(), Data(), true,
                    std::bind_front(QueryMonitorValue, std::cref(Data())));
  }
}

void SetupSubDialog::SendTemplateCommand(int control) const {
  const int window = TemplateNumber();
  if (IsOneOf(window, 261, 266) && control == 130) Send(u"FormFeed", "FF\n");
  if (IsOneOf(window, 261, 266) && control == 131) Send(u"TestFeed", "TESTFEED\n");
  if (window == 252 && control == 136) {
    const int32_t hundredths = Truncate(Param("PageWidth"_param) / 2.54 + 0.5);
    Send(u"Width setting", "\002KW" + FormatDecimalPadded(hundredths, 4) + "\r\n");
  }
  if (window == 252 && control == 142) Send(u"Calibrate Printer", "\002K}Q\r\n");
  if (window == 252 && control == 141) Send(u"Reset Printer", "\001#\r\n");
  if (window == 273 && control == 501)
    Send(u"SendRfidSetup", InLines("IP5" + std::to_string(Controls().Position(502))));
  if (window == 259 && control == 543) SendPeripheralCommand();
}

void SetupSubDialog::SendPeripheralCommand() const {
  constexpr int kDispensePosition = 139;
  const int chosen = Selection(142);
  Send(u"SendPeripheralCmd", "#!A1#PC2031/" + std::to_string(chosen + (chosen > 5)));
  Send(u"SendPeripheralEnd", "#PC999999/-1#G");
  const std::u16string zero = FormatLength(0, kCentimetre, ReadUserLocale().DecimalSeparator);
  Window* const page = PageWindow();
  if (!page || page->Text(kDispensePosition) == zero) return;
  page->SetText(kDispensePosition, zero);
  Controls().ShowMessage(Translate("Dispense position is now set to 0."), Translate("Information"),
                         MessageIcon::Information);
}

}  // namespace thermui
