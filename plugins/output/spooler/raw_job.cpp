#include "plugins/output/spooler/raw_job.h"

#include <system_error>

#include "base/foreign_file.h"
#include "common/files/host_path.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/printing/driver_stream.h"
#include "platform/printer_handle.h"
#include "plugins/output/shared/device_printer.h"

namespace orv {
namespace {

QByteArray ReadJobFile(const QString& fileName) try {
  if (fileName.isEmpty()) return {};
  auto bytes = QByteArray::fromStdString(base::ReadForeignFile(HostPath(fileName)));
  // Many editors leave the last line without an end, and it would run into the next command.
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

// The printer counts by itself and reports nothing back, so the next job has to begin where this
// one will end. Where nobody knows how many labels it will have, nothing moves.
void MoveCounters(const TzelQuillanDriverStream& stream) {
  const bool isCounted = stream.OutputMode == TzelOutputMode::Print && !stream.InfinitePrint &&
                         !stream.AskQuantity && !stream.Preview;
  if (!isCounted || !stream.Document) return;
  TzelObjectsDB& label = stream.Document->ObjectsDB();
  const TDocumentLock lock(label);
  label.WidgetList().ComputeNextValue(1, stream.Quantity, 0);
  label.AfterPrinting();
}

void Require(bool succeeded) {
  if (!succeeded) throw Ezel(Tr("The job cannot be queued: %1").arg(LastPlatformError()));
}

}  // namespace

platform::SpoolerJob QueueRawJob(const std::u16string& printerName,
                                 const TzelQuillanDriverStream& stream) {
  const QByteArray bytes = BytesOf(stream);
  // Behind a bar the port monitor would read an address to send the job to.
  const std::u16string name = QString(stream.Name).replace(u'|', u'_').toStdU16String();
  const platform::DOC_INFO_1 document{name.c_str(), nullptr, u"RAW"};

  // Closing the printer throws away a job that was not ended.
  const platform::PrinterHandleGuard printer(printerName.c_str());
  const uint32_t id = printer ? platform::StartDocPrinterW(printer.Get(), 1, &document) : 0;
  Require(id != 0);
  constexpr qsizetype kPiece = 1 << 24;
  for (qsizetype done = 0; done < bytes.size(); done += kPiece) {
    const auto size = static_cast<uint32_t>(std::min(kPiece, bytes.size() - done));
    Require(platform::WritePrinter(printer.Get(), bytes.constData() + done, size, nullptr));
  }
  MoveCounters(stream);
  Require(platform::EndDocPrinter(printer.Get()));
  return {.Id = id, .Printer = printerName, .Document = name, .Size = uint64_t(bytes.size())};
}

}  // namespace orv
