#include "packages/aux/core/file_list/dir_watch.h"

#include <QDateTime>
#include <QDir>

namespace orv {
namespace {

constexpr int kDefaultIntervalMs = 10000;

// Returns the time of creation, or the last change if the file system does not store the former.
QDateTime CreationTime(const QFileInfo& file) {
  const QDateTime birth = file.birthTime();
  return birth.isValid() ? birth : file.lastModified();
}

}  // namespace

TqvDirWatch::TqvDirWatch() {
  FTimer.setInterval(kDefaultIntervalMs);
  QObject::connect(&FTimer, &QTimer::timeout, [this] { Poll(); });
  FDirWatch.OnChange = std::bind_front(&TqvDirWatch::FileChanged, this);
  FDirWatch.OnOverflow = [this] { Poll(); };
  FDirWatch.OnError = [this](const QString& message) {
    if (OnError) OnError(message);
  };
}

TqvDirWatch::~TqvDirWatch() = default;

void TqvDirWatch::SetEnabled(bool value) {
  if (value) {
    FDirWatch.Start(FDirectory);
    if (QFileInfo(FDirectory).isDir()) {
      FirstDirRead();
      UpdateDisplay();
    }
  } else {
    FTimer.stop();
    FDirWatch.Stop();
  }
  if (OnStatusChange) OnStatusChange(Enabled(), static_cast<int>(FileList.size()));
  if (value && FForceUseTimer) FTimer.start();
}

void TqvDirWatch::SetDirectory(const QString& value) {
  if (std::exchange(FDirectory, value) == value || !Enabled()) return;
  FileList.clear();
  SetEnabled(true);
}

QString TqvDirWatch::DirectoryPath() const {
  return FDirectory.isEmpty() || FDirectory.endsWith(u'/') ? FDirectory : FDirectory + u'/';
}

void TqvDirWatch::SetFileFilter(const QString& value) {
  FFileFilter = value;
  const bool matchesAll = value.isEmpty() || value == u"*.*";
  FMask = matchesAll ? QRegularExpression()
                     : QRegularExpression::fromWildcard(value, Qt::CaseInsensitive);
}

void TqvDirWatch::SetForceUseTimer(bool value) {
  FForceUseTimer = value;
  if (!value) return FTimer.stop();
  if (Enabled()) FTimer.start();
}

void TqvDirWatch::FirstDirRead() {
  std::vector<std::pair<QDateTime, QString>> files;
  // For an empty name, QDir would list the working directory.
  const QFileInfoList entries = FDirectory.isEmpty()
                                    ? QFileInfoList()
                                    : QDir(FDirectory).entryInfoList(QDir::Files | QDir::Hidden);
  for (const QFileInfo& file : entries) {
    if (FMask.match(file.fileName()).hasMatch())
      files.emplace_back(CreationTime(file).toUTC(), file.fileName());
  }
  std::sort(files.begin(), files.end());
  FileList.clear();
  for (const auto& [time, name] : files) FileList += name;

  if (!OnNotify || FileList.isEmpty()) return;
  OnNotify(TWatchAction::Added, QString(FileList.front()));
  UpdateDisplay();
}

void TqvDirWatch::FileChanged(TWatchAction action, const QString& fileName) {
  // New names are removed, too. The file may replace another one, or it was already there when the
  // folder was read.
  if (action != TWatchAction::Modified) FileList.removeOne(fileName);
  const bool isNew = action == TWatchAction::Added || action == TWatchAction::RenamedNew;
  if (isNew && FMask.match(fileName).hasMatch()) FileList += fileName;

  if (OnNotify) OnNotify(action, fileName);
  if (OnStatusChange) OnStatusChange(true, static_cast<int>(FileList.size()));
  UpdateDisplay();
}

void TqvDirWatch::Poll() {
  const bool hadFiles = !FileList.isEmpty();
  FirstDirRead();
  if (OnNotify && (hadFiles || !FileList.isEmpty())) OnNotify(TWatchAction::Modified, {});
  UpdateDisplay();
}

void TqvDirWatch::UpdateDisplay() {
  if (NbOfFileComponent) NbOfFileComponent->setText(QString::number(FileList.size()));
  if (ShowDirectoryComponent) ShowDirectoryComponent->setText(FDirectory);
}

}  // namespace orv
