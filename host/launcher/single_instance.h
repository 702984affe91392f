// One program for each root folder. A second one hands its arguments to the first and ends.
#pragma once

#include <sys/un.h>

#include <string>
#include <vector>

#include "base/file_lock.h"

namespace orv {

class TSingleInstance {
 public:
  // Becomes the first instance, or hands over to it. Throws when the root folder cannot be used,
  // and when the first instance neither listens nor ends within ten seconds.
  explicit TSingleInstance(const std::vector<std::string>& arguments);
  TSingleInstance(const TSingleInstance&) = delete;
  ~TSingleInstance();

  bool IsFirst() const { return FLock.has_value(); }

  // Returns the listening socket of the first instance, which the caller has to close. Each later
  // instance connects to it, and sends its working directory and then its arguments, each followed
  // by a zero byte. Throws std::system_error.
  int Listen() const;
  // Releases the lock, so that the next instance to start becomes the first one.
  void MakeWay() { FLock.reset(); }

 private:
  bool HandOver(const std::vector<std::string>& arguments) const;
  sockaddr_un Address() const;

  int FFolder = -1;
  std::optional<base::FileLock> FLock;
};

}  // namespace orv
