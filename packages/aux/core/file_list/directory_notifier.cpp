#include "packages/aux/core/file_list/directory_notifier.h"

#include <sys/inotify.h>
#include <unistd.h>

#include <QFile>
#include <QPointer>
#include <QSocketNotifier>

namespace orv {
namespace {

constexpr std::pair<uint32_t, TWatchAction> kActions[] = {
    {IN_CREATE, TWatchAction::Added},          {IN_DELETE, TWatchAction::Removed},
    {IN_MODIFY, TWatchAction::Modified},       {IN_ATTRIB, TWatchAction::Modified},
    {IN_MOVED_FROM, TWatchAction::RenamedOld}, {IN_MOVED_TO, TWatchAction::RenamedNew}};
constexpr uint32_t kFolderIsGone = IN_DELETE_SELF | IN_MOVE_SELF | IN_UNMOUNT;

}  // namespace

TDirectoryNotifier::~TDirectoryNotifier() {
  Stop();
}

void TDirectoryNotifier::Start(const QString& folder) {
  Stop();
  FFolder = folder;
  uint32_t mask = kFolderIsGone | IN_ONLYDIR;
  for (const auto& [bit, action] : kActions) mask |= bit;
  FDescriptor = inotify_init1(IN_NONBLOCK | IN_CLOEXEC);
  if (FDescriptor < 0 || inotify_add_watch(FDescriptor, QFile::encodeName(folder), mask) < 0)
    return Fail(errno);
  FNotifier = new QSocketNotifier(FDescriptor, QSocketNotifier::Read);
  QObject::connect(FNotifier, &QSocketNotifier::activated, [this] { ReadEvents(); });
}

void TDirectoryNotifier::Stop() {
  delete std::exchange(FNotifier, nullptr);
  FPending.clear();
  if (FDescriptor >= 0) close(std::exchange(FDescriptor, -1));
}

void TDirectoryNotifier::Fail(int error) {
  Stop();
  if (OnError) OnError(FFolder + QStringLiteral(": ") + qt_error_string(error));
}

void TDirectoryNotifier::ReadEvents() {
  alignas(inotify_event) char buffer[16 * 1024];
  const ssize_t size = read(FDescriptor, buffer, sizeof buffer);
  for (ssize_t at = 0; at < size;) {
    const auto& event = *reinterpret_cast<const inotify_event*>(buffer + at);
    at += static_cast<ssize_t>(sizeof event + event.len);
    FPending.emplace_back(event.mask, event.len > 0 ? QFile::decodeName(event.name) : QString());
  }
  // A callback may run an event loop, which calls this function again. The inner call then
  // continues with the next pending event.
  const QPointer<QSocketNotifier> running = FNotifier;
  while (running && !FPending.empty()) {
    const auto [mask, fileName] = FPending.front();
    FPending.pop_front();
    Dispatch(mask, fileName);
  }
}

void TDirectoryNotifier::Dispatch(uint32_t mask, const QString& fileName) {
  if (mask & kFolderIsGone) return Fail(ENOENT);
  if (mask & IN_Q_OVERFLOW) return OnOverflow();
  if (mask & IN_ISDIR) return;
  for (const auto& [bit, action] : kActions)
    if (mask & bit) return OnChange(action, fileName);
}

}  // namespace orv
