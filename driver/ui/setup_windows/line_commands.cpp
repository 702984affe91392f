#include "driver/ui/setup_windows/line_commands.h"

#include "driver/ui/setup_windows/test_labels.h"

namespace thermui {
namespace {

constexpr char kHeader[] = "! 0 0 0 0\n";

std::string Variable(const std::string& setting) {
  return "VARIABLE " + setting + '\n';
}

std::string NetworkSettings(const SetupWindow& window) {
  const auto onOff = [&](const std::string& name, int check) {
    return Variable("ETHERNET " + name + (window.IsChecked(check) ? " ON" : " OFF"));
  };
  // A pasted line break would begin a new command.
  const auto text = [&](const std::string& name, int edit) {
    const std::string value = GetDlgItemTextA(window.Controls(), edit, 63);
    return Variable("ETHERNET " + name + ' ' + value.substr(0, value.find_first_of("\r\n")));
  };
  return kHeader + onOff(window.Param("Switch4"_param) != 0 ? "DHCP" : "BOOTP", 525) +
         text("IP", 521) + text("NETMASK", 522) + text("GATEWAY", 523) + onOff("LPD", 528) +
         onOff("RTEL", 530) + text("RTEL PORT", 524) + Variable("WRITE") +
         Variable("ETHERNET RESET") + "END\n";
}

std::string StoredSettings(const PageData& data) {
  const int32_t dpi = data.Param("HDPI"_param) > 0 ? data.Param("HDPI"_param) : 500;
  // Returns the line for the value 0, for the value 1, or for any other value.
  const auto by = [&](int param, std::string zero, std::string one, std::string other = {}) {
    return data.Param(param) == 0 ? zero : data.Param(param) == 1 ? one : other;
  };
  std::string text = kHeader + Variable("INDEX SETTING 0") + Variable("ALLOCATE 127");
  text += by("PrintMode"_param, Variable("PRINT_MODE DT"), Variable("PRINT_MODE TT"));
  text += by("SensorType"_param, Variable("FEED_TYPE GAP"), Variable("FEED_TYPE BAR"), "NOINDEX\n");
  text += by("CutterTime"_param, Variable(dpi > 299 ? "PITCH 300" : "PITCH 200"),
             Variable(dpi > 299 ? "PITCH 150" : "PITCH 100"));
  if (data.Param("RibbonSaver"_param) == 1) {
    text += Variable(by("DualBuffer"_param, "AUTOCUT ON", "AUTOCUT ON", "AUTOCUT OFF"));
    text += Variable(by("DualBuffer"_param, "CUTTER FULL", "CUTTER PARTIAL", "CUTTER FULL"));
  }
  text += Variable(by("Speed"_param, "LOWSPEED", "NORMAL", "HIGHSPEED"));
  text += Variable("DARKNESS " + std::to_string(data.Param("Darkness"_param)));
  const int32_t peel = data.Param("PeelOff"_param), paper = data.Param("PaperOut"_param);
  if (data.Param("MediaType"_param) == 1 || (peel == 0 && paper == 0)) {
    text += Variable("PRESENTLABEL OFF");
  } else {
    text += Variable("PRESENTLABEL ON {peel} {paper}");
    ReplacePlaceholder(text, "peel", peel * 100 / dpi);
    ReplacePlaceholder(text, "paper", paper * 100 / dpi);
  }
  return text + Variable("WRITE") + "END\n";
}

std::string SelfTest(const PageData& data) {
  if (data.Capability("ConstPar2"_param) != 0) return "!PRINT TESTLABEL\n";
  return "ccccccccccccccccccccccccccccccccccc"
         "\177I\027\027\027\027\027PRINT INFO\027\027\027\027\027\n\032";
}

}  // namespace

void InitLineCommands(const SetupWindow& window) {
  for (const int address : {521, 522, 523}) window.Controls().SetText(address, u"0.0.0.0");
  window.Controls().SetText(524, u"");
  window.Check({525, 528, 530});
}

void SendLineCommand(const SetupWindow& window, int control) {
  switch (control) {
    case 518:
      return window.Send(u"Ethernet", NetworkSettings(window));
    case 519:
      return window.Send(u"Calibrate", kHeader + Variable("INDEX SETTING CALIBRATE") +
                                           Variable("WRITE") + "END\n");
    case 526:
      return window.Send(u"Test 2", ShippingTestLabel());
    case 532:
      return window.Send(u"Test 4", ShortFormTestLabel());
    case 533:
      return window.Send(u"Self Test", SelfTest(window.Data()));
    case 535:
      return window.Send(u"Store", StoredSettings(window.Data()));
  }
}

}  // namespace thermui
