#include "driver/ui/advanced_setup/advanced_setup_page.h"

#include "base/text.h"
#include "driver/resources/interface/setup_controls.h"
#include "driver/ui/advanced_setup/cutter_group.h"
#include "driver/ui/advanced_setup/family_controls.h"
#include "driver/ui/exchange/printer_readouts.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/family_lists/size_list_dialog.h"
#include "driver/ui/family_lists/speed_lock.h"
#include "driver/ui/outside_programs/outside_program.h"
#include "driver/ui/setup_windows/immediate_commands_dialog.h"
#include "driver/ui/setup_windows/printer_setup_dialog.h"
#include "driver/ui/setup_windows/rfid_module_dialog.h"
#include "driver/ui/setup_windows/setup_sub_dialog.h"
#include "driver/ui/setup_windows/small_dialogs.h"
#include "driver/ui/setup_windows/variable_builder_dialog.h"

namespace thermui {
namespace {

using namespace setup_page;

bool HasOptionsDialog(const PageData& data) {
  if (data.Family() == 220) return data.Capability("ConstPar1"_param) != 0;
  if (data.Family() == 227) return data.Capability("PrinterType"_param) != 0;
  return IsOneOf(data.Family(), 201, 202, 203, 204, 206, 209, 210, 211, kIndustrial, 216, 217, 218,
                 223, 224, 226, 230, 231, kCompact, 235, 239, 241, 243, 244, 245, 246, 248, 502,
                 504, 505, 508, 512, 514, 517, 518, 522);
}

}  // namespace

void AdvancedSetupPage::Init() {
  LoadSetupControls();
  InitCutterGroup(*this);
  Show({kOptionsButton}, HasOptionsDialog(Data()));
  InitFamilyControls(*this);
}

void AdvancedSetupPage::Apply() {
  ReadSetupControls();
  StoreCutterGroup(*this);
  StoreFamilyControls(*this);
}

void AdvancedSetupPage::OnCommand(int control, Notification) {
  OnCutterCommand(*this, control);
  OnFamilyControl(*this, control);
  OpenWindow(control);
  TalkToPrinter(control);
  StartOutsideProgram(control);
}

void AdvancedSetupPage::OpenWindow(int control) {
  const int family = Family();
  if (control == kOptionsButton && HasOptionsDialog(Data())) ShowSetupOptionsDialog();
  if (control == kExtraButton) ShowExtraWindow();
  if (control == 133 && IsOneOf(family, 202, 518)) Run<ImmediateCommandsDialog>(144);
  if (control == 180 && family == 217) Run<ImmediateCommandsDialog>(417);
  if (control == 509 && family == 217) Run<ImmediateCommandsDialog>(317);
  if (control == 169 && family == 246) Run<SetupSubDialog>(396);
  if (control == 198 && family == 246) Run<SetupSubDialog>(446);
  if (control == 149 && Capability("TCSupport"_param) != 0) {
    ShowSizeListDialog(Data(), Controls());
    FollowSizeList(*this);
  }
  if ((control == 178 && IsOneOf(family, 217, 514)) ||
      (control == 181 && IsOneOf(family, 200, 205, 206, 217, 223, 227, 505, 517, 520)))
    ApplyAndShowPrinterSetup(control);
}

void AdvancedSetupPage::ShowSetupOptionsDialog() {
  const int family = Family();
  if (family == 244)
    Run<VariableBuilderDialog>();
  else if (family == 227)
    Run<SerialSetupDialog>();
  else if (IsOneOf(family, 206, 230, 502))
    Run<ImmediateCommandsDialog>(family + 50);
  else
    Run<SetupSubDialog>(family + 50 * (family == 220 ? Capability("ConstPar1"_param) : 1));
  if (!IsOneOf(family, 201, 202, 224, 508, 518)) return;
  Check({316}, Param("Switch6"_param) == 1);
  LockSpeedControls(Data());
  ApplySetupEnableRules();
}

void AdvancedSetupPage::ShowExtraWindow() {
  if (IsOneOf(Family(), 201, kIndustrial, 244, 246, 248, 508, 512))
    Run<SetupSubDialog>(Family() + 100);
  else if (Family() == 220)
    Run<PrinterChecksDialog>();
  else
    Run<RfidModuleDialog>(kRfidModule);
}

// Shows the printer's settings window, then updates the page with that window's changes.
void AdvancedSetupPage::ApplyAndShowPrinterSetup(int control) {
  Apply();
  ShowPrinterSetup(Controls(), Data());
  const auto show = [&](int edit, int param) { ShowLength(edit, Param(param)); };
  if (control == 178 || IsOneOf(Family(), 200, 223, 520)) {
    show(118, "XOffset"_param);
    show(119, "YOffset"_param);
  }
  if (control == 178) show(120, "PeelOff"_param);
  if (Family() != 227) return;
  show(174, "GapLen"_param);
  show(175, "GapOffset"_param);
  show(172, "XOffset"_param);
  show(173, "YOffset"_param);
  show(171, "Unit1"_param);
  SetNumber(110, Param("Switch4"_param));
  Controls().Select(115, Param("Switch5"_param));
  Controls().Select(113, Param("PauseLabel"_param));
  Check({118}, Param("SlashedZero"_param));
  Check({116}, Param("CutterTime"_param));
}

void AdvancedSetupPage::TalkToPrinter(int control) {
  const int family = Family();
  if (control == 150 && family == 513)
    Send(u"Reset",
         "\x02"
         "00292\r\n");
  if (control == 313 && IsOneOf(family, 201, 508)) Send(u"Calibrate", "~JC\n");
  if (control == 313 && IsOneOf(family, 203, 239)) Send(u"Calibrate", "\n\nxa\n\n");
  if (control == 315) {
    const WaitCursor busy(Controls());
    if (ReadSensorStatus(Data())) LoadSetupControls();
  }
  if (control == 311 && IsOneOf(family, 217, 514, 223)) {
    const WaitCursor busy(Controls());
    const MonitorQuery query = std::bind_front(QueryMonitorValue, std::cref(Data()));
    if (family == 223 && Capability("ConstPar8"_param) == 20)
      ShowPrinterModeText(Controls(), query);
    else
      ShowPrinterMode(Controls(), Data(), family != 223, query);
  }
}

void AdvancedSetupPage::StartOutsideProgram(int control) const {
  if (control == industrial_page::kPrinterSettings && Family() == kIndustrial)
    StartProgram(DriverFolderOf(Model().DataFilePath), "ORVSETUP.EXE",
                 {base::ToUtf8(base::DecodeBytes(Model().PrinterName))});
  if (control == 317 && Family() == 239) {
    const WaitCursor busy(Controls());
    StartPrinterUtility(DriverFolderOf(Model().DataFilePath));
  }
}

}  // namespace thermui
