// Ensures that there is only one instance of the program for each root folder. A second instance
// sends its arguments to the first one and ends.
#pragma once

#include <sys/un.h>

#include <string>
#include <vector>

#include "base/file_lock.h"

namespace orv {

class TSingleInstance {
 public:
  // Becomes the first instance, or connects to it. Throws an exception if the root folder is
  // unusable, and if the first instance neither accepts connections nor ends within ten seconds.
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
