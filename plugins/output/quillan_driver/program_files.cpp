#include "plugins/output/quillan_driver/program_files.h"

#include <QDir>
#include <system_error>

#include "base/safe_file.h"
#include "common/errors.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {
namespace {

// Returns the folder that the user has chosen. An empty name is refused, because it would refer to
// the working directory.
QDir OutputFolder(const TzelPrintQty& qty) {
  if (qty.OutputFolder.trimmed().isEmpty()) throw Ezel(Tr("No folder is chosen."));
  return QDir(qty.OutputFolder);
}

QString FileName(const TzelPrintQty& qty, const QString& suffix, const QString& extension) {
  const QString& label = qty.OutputFileName;
  if (label.isEmpty() || label.contains(u'/') || label.contains(u'\\') || label.contains(QChar()))
    throw Ezel(Tr("\"%1\" cannot be the name of a file.").arg(label));
  const QString name = label + suffix;
  const bool isOnCard = qty.OutputMode == TzelOutputMode::CardFolder;
  return OutputFolder(qty).filePath((isOnCard ? QStringLiteral("LABELS/") : QString()) +
                                    name.left(name.lastIndexOf(u'.')) + extension);
}

template <typename Work>
void Writing(const QString& path, Work work) {
  try {
    AwaitWorker(kWritingFile, [=, path = HostPath(path)] { work(path); }).get();
  } catch (const std::system_error& failure) {
    throw Ezel(
        Tr("%1 cannot be written: %2").arg(path, QString::fromStdString(failure.code().message())));
  }
}

}  // namespace

QString ProgramFileName(const TzelPrintQty& qty) {
  return FileName(qty, {}, QStringLiteral(".lbl"));
}

QString ReplaceTemplateFileName(const TzelPrintQty& qty) {
  return FileName(qty, QStringLiteral("_R"), QStringLiteral(".txt"));
}

void WriteProgramFile(const QString& fileName, const QByteArray& bytes) {
  Writing(fileName, [bytes](const std::filesystem::path& path) {
    base::WriteFileSafely(path, {bytes.constData(), static_cast<size_t>(bytes.size())});
  });
}

void PrepareCardFolders(const TzelPrintQty& qty) {
  const QDir card = OutputFolder(qty);
  for (const char* const name : {"FONTS", "IMAGES", "LABELS", "MISC"}) {
    Writing(card.filePath(QLatin1String(name)),
            [isNew = qty.FormatCard](const std::filesystem::path& folder) {
              if (isNew) remove_all(folder);  // does not follow symbolic links
              create_directories(folder);
            });
  }
}

}  // namespace orv
