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
  // Returns the running spooler, or starts one.
  static std::shared_ptr<SpoolerService> Get();
  // Waits up to this time for the jobs to be printed. The remaining ones stay on the disk.
  static void Stop(std::chrono::milliseconds wait);
  // Returns whether a spooler is running and has sent a part of a job that is not finished.
  static bool IsAnySending();

  std::vector<std::shared_ptr<Monitor>> PortMonitors() const;
  // The monitor of this name, started if necessary. Null, with the last error set, on failure.
  std::shared_ptr<Monitor> FindMonitor(const std::u16string& name);
  void ForgetMonitor(const std::u16string& name);

  // Returns the port monitor with this port. Returns null and sets the last error if there is none.
  std::shared_ptr<Monitor> FindPortMonitor(std::u16string_view port) const;
  // Opens the printer's port, through the language monitor if the printer's driver has one. Null,
  // with the last error set, on failure.
  std::shared_ptr<PortConnection> Connect(const std::u16string& printer);

  // Makes the port's thread look for jobs. Call this after a job was added or changed.
  void Wake(const std::u16string& port);

 private:
  void LoadMonitors();
  void TakeUpJobs();
  // Starts the thread that looks every few seconds for jobs that ended programs have left.
  void StartWatching();
  void WatchJobs();
  void Finish(std::chrono::milliseconds wait);
  std::shared_ptr<Monitor> FindRunning(const std::u16string& name) const;

  // This mutex is locked while a monitor is being started, so that there is only one at a time. It
  // must not be used for anything else.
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
