#include "printers/raw_file.h"

#include <QFileInfo>
#include <system_error>

#include "base/foreign_file.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "platform/direct_printers.h"
#include "printers/spooler_client.h"

namespace orv::printers {
namespace {

using namespace std::string_view_literals;

// Returns whether the file contains records for the language monitor, which only our driver may
// write. The first record can name a folder to which the monitor then writes. For some printers,
// such records can be anywhere in a job.
bool HasDriverRecords(std::string_view bytes) {
  return bytes.starts_with("\x1b##"sv) || bytes.find("\x1b##\x01"sv) != bytes.npos;
}

}  // namespace

QString QueueFile(const QString& printer, const QString& fileName) try {
  const std::string bytes = base::ReadForeignFile(HostPath(fileName));
  if (HasDriverRecords(bytes))
    return Tr(
        "It holds instructions for this computer, as a printer driver's jobs do. Only files "
        "in the printer's own language can be sent.");
  const std::u16string name = QFileInfo(fileName).fileName().toStdU16String();
  const bool isQueued = platform::QueueRawJob(printer.toStdU16String(), name, bytes).has_value();
  return isQueued ? QString() : LastErrorText();
} catch (const std::system_error& failure) {
  return QString::fromStdString(failure.code().message());
}

}  // namespace orv::printers
