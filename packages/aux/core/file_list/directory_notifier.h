// Reports the changes of single files in a folder by means of the event loop. QFileSystemWatcher
// would not report which file has changed.
#pragma once

#include <QString>
#include <deque>
#include <functional>

class QSocketNotifier;

namespace orv {

enum class TWatchAction { Added, Removed, Modified, RenamedOld, RenamedNew };

class TDirectoryNotifier {
 public:
  TDirectoryNotifier() = default;
  TDirectoryNotifier(const TDirectoryNotifier&) = delete;
  TDirectoryNotifier& operator=(const TDirectoryNotifier&) = delete;
  ~TDirectoryNotifier();

  void Start(const QString& folder);
  void Stop();
  bool Running() const { return FNotifier != nullptr; }

  // Called for each change of a file. All three callbacks may call Stop.
  std::function<void(TWatchAction action, const QString& fileName)> OnChange;
  // Called when there were so many changes at once that some were lost.
  std::function<void()> OnOverflow;
  // Called when watching could not be started, or when the folder has been deleted. The notifier
  // has then already stopped.
  std::function<void(const QString& message)> OnError;

 private:
  void ReadEvents();
  void Dispatch(uint32_t mask, const QString& fileName);
  void Fail(int error);

  QString FFolder;
  int FDescriptor = -1;
  QSocketNotifier* FNotifier = nullptr;
  std::deque<std::pair<uint32_t, QString>> FPending;  // event masks and file names from inotify
};

}  // namespace orv
