#include "host/about/system_page.h"

#include <QComboBox>
#include <QFormLayout>
#include <QLabel>
#include <QTabWidget>
#include <QTreeWidget>

#include "common/computer/computer_infos.h"
#include "common/computer/ports.h"
#include "common/text/translate.h"
#include "common/units.h"
#include "host/about/computer_facts.h"
#include "host/controls/layouts.h"
#include "host/controls/network_adapters.h"
#include "packages/framework/binder/form_group.h"
#include "packages/framework/look/icons.h"

namespace orv {
namespace {

// A row in a group. It shows a text, a lamp or a list.
struct TFact {
  TFact(const char* caption, const QString& text = {}) : Caption(caption) {
    QLabel* const label = NewPlainLabel(text);
    label->setTextInteractionFlags(Qt::TextSelectableByMouse);
    Control = label;
  }
  TFact(const char* caption, int number) : TFact(caption, QString::number(number)) {}
  TFact(const char* caption, bool isLit) : Caption(caption) {
    auto* const lamp = new QLabel;
    lamp->setPixmap(Icon(isLit ? "emblem-success" : "emblem-unavailable").pixmap(16));
    lamp->setToolTip(isLit ? Tr("Yes") : Tr("No"));
    Control = lamp;
  }
  TFact(const char* caption, const QStringList& names) : Caption(caption) {
    auto* const list = new QComboBox;
    list->addItems(names);
    list->setEnabled(!names.isEmpty());
    Control = list;
  }

  const char* Caption;
  QWidget* Control;
};

void AddFacts(QBoxLayout& page, const char* group, std::initializer_list<TFact> facts) {
  QFormLayout& form = AddFormGroup(page, group);
  form.setHorizontalSpacing(16);
  for (const TFact& fact : facts) {
    if (*fact.Caption)
      form.addRow(NewLabel(fact.Caption), fact.Control);
    else
      form.addRow(fact.Control);
  }
}

void AddSystem(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelOSInfo& system = computer.GetOSInfo();
  const TzelSecurityInfo& security = computer.GetSecurityInfo();
  auto& row = AddLayout<QHBoxLayout>(page);
  AddFacts(row, N_("Operating system"),
           {{"", system.ProductName()},
            {"", system.ServicePackVersion()},
            {N_("Version"), SystemVersionText(system)},
            {N_("Type"), SystemTypeText(system)},
            {N_("Product ID"), system.ProductID()},
            {N_("UAC enabled"), security.IsUACEnabled()},
            {N_("Remote desktop user"), security.IsRemoteDesktopUser()},
            {N_("Virtual PC"), system.IsRunningInVirtualPC()},
            {N_("VMWare"), system.IsRunningInWMWare()}});
  AddFacts(row, N_("Computer"),
           {{N_("Registered owner"), computer.GetIdentification().RegisteredOwner()},
            {N_("Registered company")},
            {N_("Logged user"), computer.GetIdentification().LocalUserName()},
            {N_("Administrator"), security.IsUserAdmin()},
            {N_("Time running"), computer.GetMiscInfo().TimeRunningAsString()}});
}

void AddProcessor(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelCPUInfo& processor = computer.GetCPUInfo();
  AddFacts(page, N_("CPU"),
           {{N_("Manufacturer"), processor.Manufacturer()},
            {N_("Vendor"), processor.VendorIDString()},
            {N_("Type"), processor.Name().trimmed()},
            {N_("Frequency"), MegahertzText(processor.NormFreq())},
            {N_("Identifier"), ProcessorIdentifier(processor)},
            {N_("Number"), processor.ProcessorCount()},
            {N_("Logical core"), processor.LogicalCore()},
            {N_("Physical core"), processor.PhysicalCore()},
            {N_("Hyperthreading"), processor.HyperThreadingTechnology()},
            {N_("DEP capable"), processor.DEPCapable()}});
}

void AddMemory(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelMemInfo& memory = computer.GetMemInfo();
  AddFacts(page, N_("Physical"),
           {{N_("Total"), MegabytesText(memory.TotalPhysicalMemory())},
            {N_("Free"), MegabytesText(memory.FreePhysicalMemory())},
            {N_("Used"), PercentText(memory.MemoryLoad())}});
  AddFacts(page, N_("Virtual"),
           {{N_("Total"), MegabytesText(memory.TotalVirtualMemory())},
            {N_("Free"), MegabytesText(memory.FreeVirtualMemory())}});
  AddFacts(page, N_("Pagefile"),
           {{N_("Total"), MegabytesText(memory.TotalPageFileMemory())},
            {N_("Free"), MegabytesText(memory.FreePageFileMemory())}});
}

void AddBios(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelBiosInfo& bios = computer.GetBIOSInfo();
  AddFacts(page, "",
           {{N_("Name"), bios.Name()},
            {N_("Date"), QLocale().toString(bios.Date(), QLocale::ShortFormat)},
            {N_("Copyright"), bios.Copyright()}});
}

void AddNetwork(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelIdentification& identity = computer.GetIdentification();
  AddFacts(page, "",
           {{N_("Computer name"), identity.LocalComputerName()},
            {N_("Workgroup"), identity.LocalWorkgroup()},
            {N_("Domain"), identity.DomainName()}});
  QTreeWidget* const list = NewList({N_("IP address"), N_("MAC address")});
  for (const TNetworkAdapter& adapter : NetworkAdapters(identity))
    new QTreeWidgetItem(list, {adapter.IPAddress, adapter.MacAddress});
  page.addWidget(list, 1);
}

void AddPorts(QBoxLayout& page, TzelComputerInfos&) {
  AddFacts(page, N_("COM"),
           {{N_("Available serial ports"), SerialPortNames()},
            {N_("Available parallel ports"), ParallelPortNames()}});
}

void AddMisc(QBoxLayout& page, TzelComputerInfos& computer) {
  const TzelScreenInfo& screen = computer.GetScreenInfo();
  AddFacts(page, N_("Display"),
           {{N_("Resolution"), ResolutionText(screen)},
            {N_("Frequency"), RefreshRateText(screen)},
            {N_("Bits per pixel"), BitsText(screen.BitsPerPixel())},
            {N_("Dots per inch"), ScreenPixelsPerInch},
            {N_("Color scheme"), Translated(computer.GetMiscInfo().CurrentColorScheme())}});
  AddFacts(page, N_("Software versions"), {{N_("OpenGL"), computer.GetMiscInfo().OpenGLVersion()}});
}

}  // namespace

QWidget* NewSystemPage() {
  static constexpr std::pair<const char*, void (*)(QBoxLayout&, TzelComputerInfos&)> kPages[] = {
      {N_("Operating system"), AddSystem},
      {N_("Processor"), AddProcessor},
      {N_("Memory"), AddMemory},
      {N_("Bios"), AddBios},
      {N_("Network"), AddNetwork},
      {N_("Ports"), AddPorts},
      {N_("Misc"), AddMisc}};
  TzelComputerInfos computer;
  auto* const pages = new QTabWidget;
  for (const auto& [caption, fill] : kPages) {
    QVBoxLayout& page = AddPage(*pages, caption);
    fill(page, computer);
    page.addStretch();
  }
  return pages;
}

}  // namespace orv
