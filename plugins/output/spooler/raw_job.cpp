#include "plugins/output/spooler/raw_job.h"

#include <system_error>

#include "base/foreign_file.h"
#include "common/files/host_path.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/printing/driver_stream.h"
#include "plugins/output/shared/device_printer.h"

namespace orv {
namespace {

QByteArray ReadJobFile(const QString& fileName) try {
  if (fileName.isEmpty()) return {};
  auto bytes = QByteArray::fromStdString(base::ReadForeignFile(HostPath(fileName)));
  // The last line of a text file may lack a line end. Without one, it would be joined with the next
  // command.
  if (!bytes.isEmpty() && static_cast<uint8_t>(bytes.back()) >= ' ') bytes += "\r\n";
  return bytes;
} catch (const std::system_error&) {
  throw Ezel(Tr("The file %1, which is sent with the job, cannot be read.").arg(fileName));
}

QByteArray BytesOf(const TzelQuillanDriverStream& stream) {
  QByteArray bytes = ReadJobFile(stream.BeforeJobFile);
  for (const TzelQuillanDriverStream::TItem& item : stream.Items)
    bytes.append(item.Erase).append(item.Fonts).append(item.Images).append(item.Commands);
  return bytes.append(ReadJobFile(stream.AfterJobFile));
}

// Advances the counters to the first label of the next job, because the printer counts itself and
// does not report its values. If the number of labels is unknown, the counters remain unchanged.
void MoveCounters(const TzelQuillanDriverStream& stream) {
  const bool isCounted = stream.OutputMode == TzelOutputMode::Print && !stream.InfinitePrint &&
                         !stream.AskQuantity && !stream.Preview;
  if (!isCounted || !stream.Document) return;
  TzelObjectsDB& label = stream.Document->ObjectsDB();
  const TDocumentLock lock(label);
  label.WidgetList().ComputeNextValue(1, stream.Quantity, 0);
  label.AfterPrinting();
}

}  // namespace

platform::SpoolerJob QueueRawJob(const std::u16string& printer,
                                 const TzelQuillanDriverStream& stream) {
  const QByteArray bytes = BytesOf(stream);
  const auto job = platform::QueueRawJob(printer, stream.Name.toStdU16String(),
                                         {bytes.constData(), static_cast<size_t>(bytes.size())},
                                         [&] { MoveCounters(stream); });
  if (!job) throw Ezel(Tr("The job cannot be queued: %1").arg(LastPlatformError()));
  return *job;
}

}  // namespace orv
