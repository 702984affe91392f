#include "driver/ui/setup_windows/immediate_commands_dialog.h"

#include "driver/modeldb/text/numbers.h"
#include "driver/ui/setup_windows/frames.h"
#include "driver/ui/setup_windows/line_commands.h"
#include "driver/ui/setup_windows/register_panel.h"
#include "driver/ui/setup_windows/test_labels.h"

namespace thermui {
namespace {

constexpr int kPitch = 120;
constexpr int kBaudList = 117;

bool IsLongModel(const PageData& data) {
  return data.Capability("MaxHeight"_param) > 4000;
}

}  // namespace

void ImmediateCommandsDialog::Init() {
  if (SpeaksInFrames())
    InitFramedCommands();
  else if (Family() == 230)
    InitLineCommands(*this);
  else
    Check({206, 210, 212});
  if (Family() == 502) InitRegisterPanel(*this);
}

void ImmediateCommandsDialog::InitFramedCommands() const {
  Check({127, 108, 156, 172});
  FillListW(Controls(), kBaudList,
            IsLongModel(Data()) ? u"9600|19200|38400" : u"2400|4800|9600|19200", -1);
  Disable({125, 121});
  SetNumber(kPitch, 0);
  Enable({149, 172, 173, 150, 171, 151}, GetObjectCapability(&Model(), 646) & 1);
  SetNumber(171, Param("Switch4"_param));
}

void ImmediateCommandsDialog::OnCommand(int control, Notification notification) {
  if (SpeaksInFrames() && control >= 110 && control <= kBaudList)
    Enable({125}, AnyChecked({112, 113, 114}) && AnyChecked({115, 116}) && AnyChecked({110, 111}) &&
                      Selection(kBaudList) >= 0);
  if (control == kPitch) {
    if (notification == Notification::FocusLost)
      SetNumber(kPitch, std::clamp(Number(kPitch), -9, 9));
    Enable({121}, Number(kPitch) != 0);
  }
  if (control == 217) Send(u"Immediate", KdConfiguration());
  SendFramedCommand(control);
  SendLineCommand(*this, control);
  if (Family() == 217) SendLanguageCommand(control);
  if (Family() == 502) OnRegisterPanelCommand(*this, control);
}

void ImmediateCommandsDialog::SendFramedCommand(int control) const {
  switch (control) {
    case 118:
      return Send(u"Status print", SettingFrames() + Framed("CT"));
    case 119:
      return Send(u"Calibrate", SettingFrames() + Framed("CA"));
    case 121:
      return Send(u"Send pitch", Framed((Number(kPitch) >= 1 ? "CB+" : "CB-") +
                                        std::to_string(std::abs(int64_t{Number(kPitch)}))));
    case 125:
      if (SpeaksInFrames()) Send(u"SET RS232", InterfaceFrame() + Framed(SerialSettings()));
      return;
    case 126:
      return Send(u"Test print",
                  SettingFrames() +
                      FramedTestLabel(Capability("MaxWidth"_param) > 600, IsLongModel(Data())));
    case 129:
      return Send(u"SET Codepage", Bracketed(IsChecked(127) ? "SP00" : "SP01"));
    case 149:
      return Send(u"Clear Formats", Framed(IsChecked(172) ? "CC1\033*F" : "CC2\033*F"));
    case 150:
      return Send(u"Standalone operation",
                  Framed("@," + FormatDecimalPadded(Param("Switch4"_param), 2)));
    case 151:
      return Send(u"Online operation", Framed("OL"));
    case 152:
      return Send(u"SET Print Mode", Bracketed(IsChecked(109) ? "CP0" : "CP1"));
    case 153:
      return Send(u"SET Label Dimensions", Bracketed(LabelDimensions()));
  }
}

void ImmediateCommandsDialog::SendLanguageCommand(int control) const {
  if (control == 145 && AnyChecked({136, 137}))
    Send(u"RFID Mode setup", Bracketed(IsChecked(136) ? "RA1" : "RA0"));
  if (control == 512 && IsChecked(510)) {
    Send(u"Printer Mode: PCL to PJL", "\033%-12345X");
    Send(u"Printer Mode: PJL to SBPL", "@PJL ENTER LANGUAGE=SBPL\r\n");
  }
  if (control == 512 && IsChecked(511)) Send(u"Printer Mode: SBPL to PCL", Framed("RN"));
}

std::string ImmediateCommandsDialog::InterfaceFrame() const {
  return Framed("CI" + std::to_string(IsChecked(155) + 2 * IsChecked(156)));
}

// The last two settings are those of the page from which this window was opened.
std::string ImmediateCommandsDialog::SettingFrames() const {
  const Window* const page = SpeaksInFrames() ? PageWindow() : nullptr;
  const auto position = [&](int slider) {
    return std::to_string(page ? page->Position(slider) : 0);
  };
  return Framed("CP" + std::to_string(IsChecked(108))) + InterfaceFrame() +
         Framed("CE" + std::to_string(page && page->IsChecked(115))) +
         Framed("CD" + position(113) + ',' + position(114));
}

std::string ImmediateCommandsDialog::SerialSettings() const {
  const char* const parity = IsChecked(114) ? ",O" : IsChecked(113) ? ",E" : ",N";
  return "CR" + GetDlgItemTextA(Controls(), kBaudList) + parity + (IsChecked(115) ? ",8" : ",7") +
         (IsChecked(110) ? ",1" : ",2");
}

std::string ImmediateCommandsDialog::LabelDimensions() const {
  const auto dots = [&](int length, int resolution) {
    return FormatDecimalPadded(Truncate(Param(length) / 2.54 * Param(resolution) / 100), 4);
  };
  const std::string height = dots("PageHeight"_param, "VDPI"_param);
  const std::string width = dots("PageWidth"_param, "HDPI"_param);
  return "A1" + (Param("Orientation"_param) % 2 == 0 ? height + width : width + height);
}

std::string ImmediateCommandsDialog::KdConfiguration() const {
  // The index of a radio button is the code of its baud rate.
  const int baud = CheckedRadio(Controls(), {206, 202, 204, 209, 205, 201, 203, 208});
  const auto line = static_cast<char>(0x40 + baud + 4 * !IsChecked(210));
  const auto media =
      static_cast<char>(0x40 + !IsChecked(212) + 2 * IsChecked(214) + 8 * IsChecked(215));
  const auto sensor = static_cast<char>(0x43 + 4 * IsChecked(216));
  return std::string("\002KD") + line + ',' + media + ',' + sensor + "\r\n";
}

}  // namespace thermui
