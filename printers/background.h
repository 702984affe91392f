// Runs queries to printers in the background, because they can take minutes if a host does not
// answer.
#pragma once

#include <QFutureWatcher>
#include <QtConcurrentRun>

namespace orv::printers {

// Runs `ask` in the global thread pool and passes its result to `show` on the thread of `owner`,
// unless the owner has been destroyed in the meantime.
template <typename Ask, typename Show>
void AskInBackground(QObject* owner, Ask ask, Show show) {
  auto* const watcher = new QFutureWatcher<decltype(ask())>(owner);
  QObject::connect(watcher, &QFutureWatcherBase::finished, owner, [watcher, show] {
    watcher->deleteLater();
    show(watcher->result());
  });
  watcher->setFuture(QtConcurrent::run(std::move(ask)));
}

}  // namespace orv::printers
