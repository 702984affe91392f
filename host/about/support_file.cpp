#include "host/about/support_file.h"

#include "common/computer/computer_infos.h"
#include "common/computer/ports.h"
#include "drawing/xml/xml_file.h"
#include "drawing/xml/xml_values.h"
#include "host/about/computer_facts.h"
#include "host/about/plugins_infos.h"
#include "model/document/entries/history.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {
namespace {

using TNode = pugi::xml_node;

struct TValue {
  TValue(const char* name, QString text = {}) : Name(name), Text(std::move(text)) {}
  TValue(const char* name, int number) : TValue(name, QString::number(number)) {}
  TValue(const char* name, bool flag)
      : TValue(name, QString::fromLatin1(flag ? "True" : "False")) {}

  const char* Name;
  QString Text;
};

TNode Write(TNode section, std::initializer_list<TValue> values) {
  for (const TValue& value : values) xml::Write(section, value.Name, value.Text);
  return section;
}

QByteArray Numbered(const char* name, qsizetype index) {
  return name + QByteArray::number(index + 1);
}

void WriteNumbered(TNode section, const char* name, const QStringList& texts) {
  for (qsizetype i = 0; i < texts.size(); ++i) xml::Write(section, Numbered(name, i), texts[i]);
}

void WriteProgram(TNode section, const TPluginsInfos& plugins) {
  xml::Write(section, "Version", SuiteVersion().HostVersion);
  TNode installed = section.append_child("InstalledPlugins");
  for (int i = 0; i < plugins.Count(); ++i) {
    const TPluginInfoRec& plugin = plugins.Items()[i];
    Write(installed.append_child(Numbered("Plugin", i)),
          {{"Name", plugin.Filename},
           {"Version", plugin.Version},
           {"Description", plugin.Description},
           {"Status",
            QString::fromLatin1(kPluginConfigStatusNames[static_cast<int>(plugin.Status)])}});
  }
  WriteNumbered(section.append_child("AvailablePlugins"), "Plugin", plugins.AvailablePackages());
}

void WriteSystem(TNode root, TzelComputerInfos& computer) {
  const TzelOSInfo& system = computer.GetOSInfo();
  const TzelSecurityInfo& security = computer.GetSecurityInfo();
  Write(root.append_child("OS"), {{"OperatingSystem", system.ProductName()},
                                  {"ServicePack", system.ServicePackVersion()},
                                  {"Type", SystemTypeText(system)},
                                  {"Version", SystemVersionText(system)},
                                  {"ProductID", system.ProductID()},
                                  {"UAC", security.IsUACEnabled()},
                                  {"VirtualPC", system.IsRunningInVirtualPC()},
                                  {"VMWare", system.IsRunningInWMWare()},
                                  {"RemoteDesktop", security.IsRemoteDesktopUser()}});
  Write(root.append_child("Computer"),
        {{"RegisteredOwner", computer.GetIdentification().RegisteredOwner()},
         {"RegisteredCompany"},
         {"LoggedUser", computer.GetIdentification().LocalUserName()},
         {"Administrator", security.IsUserAdmin()},
         {"TimeRunning", computer.GetMiscInfo().TimeRunningAsString()}});
}

void WriteBoard(TNode root, TzelComputerInfos& computer) {
  const TzelCPUInfo& processor = computer.GetCPUInfo();
  Write(root.append_child("CPU"), {{"CPUName", processor.Name()},
                                   {"Vendor", processor.VendorIDString()},
                                   {"Manufacturer", processor.Manufacturer()},
                                   {"Speed", MegahertzText(processor.NormFreq())},
                                   {"Identifier", ProcessorIdentifier(processor)},
                                   {"LogicalCore", processor.LogicalCore()},
                                   {"PhysicalCore", processor.PhysicalCore()},
                                   {"ProcessorCount", processor.ProcessorCount()},
                                   {"Hyperthreading", processor.HyperThreadingTechnology()},
                                   {"DEP", processor.DEPCapable()}});
  const TzelBiosInfo& bios = computer.GetBIOSInfo();
  Write(root.append_child("Bios"), {{"Name", bios.Name()},
                                    {"Date", bios.Date().toString(Qt::ISODate)},
                                    {"Copyright", bios.Copyright()}});
}

void WriteMemory(TNode section, const TzelMemInfo& memory) {
  const auto write = [&](const char* kind, int64_t total, int64_t free) {
    return Write(section.append_child(kind),
                 {{"Total", MegabytesText(total)}, {"Free", MegabytesText(free)}});
  };
  xml::Write(write("Physical", memory.TotalPhysicalMemory(), memory.FreePhysicalMemory()), "Used",
             PercentText(memory.MemoryLoad()));
  write("Virtual", memory.TotalVirtualMemory(), memory.FreeVirtualMemory());
  write("Pagefile", memory.TotalPageFileMemory(), memory.FreePageFileMemory());
}

void WriteConnections(TNode root, const TzelIdentification& identity) {
  const TNode network = root.append_child("Network");
  WriteNumbered(network, "IPAddress", identity.GetIpAddresses());
  WriteNumbered(network, "MACAddress", identity.GetMacAddresses());
  Write(network, {{"ComputerName", identity.LocalComputerName()},
                  {"Workgroup", identity.LocalWorkgroup()},
                  {"Domain", identity.DomainName()}});
  const TNode ports = root.append_child("Ports");
  WriteNumbered(ports, "SerialPort", SerialPortNames());
  WriteNumbered(ports, "ParallelPort", ParallelPortNames());
}

void WriteDesktop(TNode root, TzelComputerInfos& computer) {
  const TzelScreenInfo& screen = computer.GetScreenInfo();
  Write(root.append_child("Display"),
        {{"Resolution", ResolutionText(screen)},
         {"Frequency", RefreshRateText(screen)},
         {"BitsPerPixel", BitsText(screen.BitsPerPixel())},
         {"CurrentColorScheme", computer.GetMiscInfo().CurrentColorScheme()}});
  // The empty elements have no equivalent on this system, but readers of the file expect them.
  Write(root.append_child("Software"), {{"DirectX"},
                                        {"OpenGL", computer.GetMiscInfo().OpenGLVersion()},
                                        {"ADO"},
                                        {"BDE"},
                                        {"InternetExplorer"}});
}

}  // namespace

void TzelHostAppSupport::SaveSupportFile(const QString& fileName,
                                         const TzelPfPluginManager& pluginsManager) {
  pugi::xml_document document;
  TNode root = document.append_child("Config");

  TzelComputerInfos computer;
  WriteProgram(root.append_child("Zelwerk"), TPluginsInfos(pluginsManager));
  WriteSystem(root, computer);
  WriteBoard(root, computer);
  WriteMemory(root.append_child("Memory"), computer.GetMemInfo());
  WriteConnections(root, computer.GetIdentification());
  WriteDesktop(root, computer);
  SaveXmlFile(document, fileName);
}

}  // namespace orv
