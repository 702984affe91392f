// One program for each root folder. A second one hands its arguments to the first and ends.
#pragma once

#include <QStringList>
#include <functional>
#include <memory>

#include "base/file_lock.h"

class QLocalServer;

namespace orv {

class TSingleInstance {
 public:
  // Becomes the first instance, or hands over to it; needs no application object. Throws when the
  // root folder cannot be used, and when the first instance takes nothing for ten seconds.
  explicit TSingleInstance(const QStringList& arguments);
  ~TSingleInstance();

  bool IsFirst() const { return FLock.has_value(); }

  // For the first instance, once it has its application object. While it does not listen, others
  // wait for it to begin or to end.
  void Listen(std::function<void(const QStringList& arguments)> onCommandLine);
  void StopListening();

 private:
  bool HandOver(const QStringList& arguments) const;
  std::string SocketPath() const;

  int FFolder = -1;
  std::optional<base::FileLock> FLock;
  std::unique_ptr<QLocalServer> FServer;
};

}  // namespace orv
