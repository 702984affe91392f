// The running spooler: its monitors, the ports that are open and the threads that print.
#pragma once

#include <chrono>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "platform/internal/monitors/port_connection.h"

namespace platform {

class PortQueue;

class SpoolerService : public std::enable_shared_from_this<SpoolerService> {
 public:
  // Started when it does not run.
  static std::shared_ptr<SpoolerService> Get();
  // Lets jobs get through up to the time; what is then left stays on disk.
  static void Stop(std::chrono::milliseconds wait);
  // Whether one runs that has sent a part of a job.
  static bool IsAnySending();

  std::vector<std::shared_ptr<Monitor>> PortMonitors() const;
  // Starts it when it does not run. Null, with the last error set, when that fails.
  std::shared_ptr<Monitor> FindMonitor(const std::u16string& name);
  void ForgetMonitor(const std::u16string& name);

  // The port monitor that lists the port; null, with the last error set, when none does.
  std::shared_ptr<Monitor> FindPortMonitor(std::u16string_view port) const;
  // The printer's port, as its driver wants to speak with it.
  std::shared_ptr<PortConnection> Connect(const std::u16string& printer);

  // Has the jobs of a port looked at, as there is a new one or one was changed.
  void Wake(const std::u16string& port);

 private:
  void LoadMonitors();
  void TakeUpJobs();
  // Looks now and then for jobs of programs that have ended meanwhile.
  void StartWatching();
  void WatchJobs();
  void Finish(std::chrono::milliseconds wait);
  std::shared_ptr<Monitor> FindRunning(const std::u16string& name) const;

  // One monitor starts at a time. Held while it does, so only starts may take it.
  std::recursive_mutex FStartLock;
  std::thread FWatcher;
  mutable std::mutex FLock;
  std::condition_variable FChanged;
  bool FStopping = false;
  std::vector<std::shared_ptr<Monitor>> FMonitors;
  std::map<std::pair<std::u16string, std::u16string>, std::shared_ptr<PortConnection>> FConnections;
  std::map<std::u16string, std::shared_ptr<PortQueue>> FQueues;
};

}  // namespace platform
