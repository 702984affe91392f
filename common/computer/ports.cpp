#include "common/computer/ports.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <QDir>
#include <QFile>
#include <map>
#include <system_error>

#include "base/root_folder.h"
#include "common/computer/system_text.h"
#include "common/files/host_path.h"
#include "common/files/ini_file.h"
#include "platform/devices.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

QString Section() {
  return u"Devices"_s;
}

struct THostDevice {
  QString Node;  // for example "/dev/ttyUSB0"
  QString Description;
};

int32_t NumberOf(const QString& portName) {
  bool isNumber = false;
  const int number = portName.mid(3).toInt(&isNumber);
  return isNumber ? number : -1;
}

// Returns "COM1" for /dev/ttyS0 and "LPT1" for /dev/lp0, and an empty text for other devices.
QString UsualName(const QString& node) {
  for (const auto& [start, name] :
       {std::pair(u"/dev/ttyS"_s, u"COM"_s), {u"/dev/lp"_s, u"LPT"_s}}) {
    bool isNumber = false;
    const int number = node.mid(start.size()).toInt(&isNumber);
    if (node.startsWith(start) && isNumber) return name + QString::number(number + 1);
  }
  return {};
}

bool IsSpoolersPort(const QString& name) {
  return std::ranges::count(platform::LocalPortNames(), (name + ':').toStdU16String()) > 0;
}

// Returns the name that the device reports, or that of the adapter to which it belongs.
QString ProductName(const QString& deviceFolder) {
  QDir folder(QDir(deviceFolder).canonicalPath());
  for (int level = 0; level < 4; ++level) {
    const QString product = FirstLineOf(folder.filePath(u"product"_s));
    if (!product.isEmpty()) return product;
    if (!folder.cdUp()) break;
  }
  return {};
}

// The kernel lists a few serial ports without any hardware. Their type is 0.
bool HasChip(const QString& portFolder) {
  return FirstLineOf(portFolder + u"/type"_s) != u"0"_s;
}

std::vector<THostDevice> FindDevices(const QString& root) {
  std::vector<THostDevice> devices;
  const QDir ttys(root + u"/sys/class/tty"_s);
  for (const QString& name : ttys.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
    const QString folder = ttys.filePath(name);
    if (!QFile::exists(folder + u"/device"_s) || !HasChip(folder)) continue;
    devices.push_back({u"/dev/"_s + name, ProductName(folder + u"/device"_s)});
  }
  const QDir nodes(root + u"/dev"_s);
  for (const QString& name : nodes.entryList({u"lp*"_s}, QDir::Files | QDir::System))
    devices.push_back({u"/dev/"_s + name, {}});
  return devices;
}

// Assigns port names to the host's devices as the programs do, and remembers the names of new
// adapters.
class TPortNames {
 public:
  explicit TPortNames(const QString& root)
      : FRoot(root), FMap(FromHostPath(base::RootFolder() / "devices.ini")) {
    for (const QString& name : FMap.ReadSection(Section())) {
      if (!name.startsWith(u"USB#"_s)) FNodes[name] = FMap.ReadString(Section(), name);
    }
  }

  ~TPortNames() {
    try {
      QDir().mkpath(FromHostPath(base::RootFolder()));
      FMap.UpdateFile();
    } catch (const std::system_error&) {  // the adapters get their names again next time
    }
  }

  // The host devices by port name, including pipes and files that users have mapped by hand.
  const std::map<QString, QString>& Nodes() const { return FNodes; }

  QString Host(const QString& node) const { return QFileInfo(FRoot + node).canonicalFilePath(); }

  void Add(const QString& node) {
    const QString host = Host(node);
    for (const auto& [name, known] : FNodes) {
      if (!host.isEmpty() && Host(known) == host) return;
    }
    QString name = UsualName(node);
    if (name.isEmpty() || FNodes.contains(name)) {
      constexpr int kFirstOfAdapters = 5;
      int number = kFirstOfAdapters;
      while (FNodes.contains(name = u"COM"_s + QString::number(number))) ++number;
    }
    FNodes[name] = node;
    // Without the map, the spooler only knows the first ports.
    if (UsualName(node) != name || !IsSpoolersPort(name))
      FMap.WriteString(Section(), name, LastingNode(node));
  }

 private:
  // Returns a link that identifies the adapter wherever it is plugged in, if there is one.
  QString LastingNode(const QString& node) const {
    const QString folder = u"/dev/serial/by-id/"_s;
    for (const QString& link : QDir(FRoot + folder).entryList(QDir::Files | QDir::System)) {
      if (Host(folder + link) == Host(node)) return folder + link;
    }
    return node;
  }

  QString FRoot;
  TzelIniFile FMap;
  std::map<QString, QString> FNodes;
};

bool IsFree(const QString& host) {
  const int descriptor =
      open(QFile::encodeName(host).constData(), O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC);
  if (descriptor < 0) return false;
  const bool isFree = flock(descriptor, LOCK_EX | LOCK_NB) == 0;
  close(descriptor);
  return isFree;
}

}  // namespace

bool TzelComLptPortsInfo::GetPorts(bool onlyAvailable) {
  FNeedsRefresh = false;
  FComPorts.clear();
  FLptPorts.clear();

  TPortNames names(FSystemRoot);
  std::map<QString, QString> descriptions;
  for (const THostDevice& device : FindDevices(FSystemRoot)) {
    names.Add(device.Node);
    descriptions[names.Host(device.Node)] = device.Description;
  }
  for (const auto& [name, node] : names.Nodes()) {
    const QString host = names.Host(node);
    if (host.isEmpty() || (onlyAvailable && !IsFree(host))) continue;
    const QString& description = descriptions[host];
    const QString friendlyName =
        (description.isEmpty() ? node : description) + u" ("_s + name + ')';
    (name.startsWith(u"COM"_s) ? FComPorts : FLptPorts)
        .push_back({NumberOf(name), name, friendlyName});
  }
  for (TPorts* const ports : {&FComPorts, &FLptPorts}) {
    std::stable_sort(ports->begin(), ports->end(),
                     [](const auto& a, const auto& b) { return a.PortNumber < b.PortNumber; });
  }
  return QFile::exists(FSystemRoot + u"/sys/class/tty"_s);
}

const TzelComLptPortsInfo::TPorts& TzelComLptPortsInfo::Refreshed(const TPorts& ports) {
  if (FNeedsRefresh) GetPorts(false);
  return ports;
}

TzelComLptPortInfo TzelComLptPortsInfo::At(const TPorts& ports, int index) {
  return index >= 0 && index < static_cast<int>(ports.size()) ? ports[index] : TzelComLptPortInfo();
}

int TzelComLptPortsInfo::IndexOf(const TPorts& ports, int32_t portNumber) {
  const auto found = std::find_if(ports.begin(), ports.end(), [&](const TzelComLptPortInfo& port) {
    return port.PortNumber == portNumber;
  });
  return found == ports.end() ? -1 : static_cast<int>(found - ports.begin());
}

QStringList SerialPortNames() {
  TzelComLptPortsInfo ports;
  QStringList names;
  for (int i = 0; i < ports.GetComPortsCount(); ++i) names += ports.GetComPorts(i);
  return names;
}

QStringList ParallelPortNames() {
  TzelComLptPortsInfo ports;
  QStringList names;
  for (int i = 0; i < ports.GetLptPortsCount(); ++i) names += ports.GetLptPorts(i);
  return names;
}

}  // namespace orv
