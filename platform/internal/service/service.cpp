#include "platform/internal/service/service.h"

#include <algorithm>
#include <condition_variable>
#include <system_error>
#include <thread>

#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "platform/internal/monitors/listed_ports.h"
#include "platform/internal/monitors/local_ports.h"
#include "platform/internal/service/port_queue.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/print_keys.h"
#include "platform/names.h"
#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {
namespace {

// The running spooler. Calls from other threads wait while it starts. Its monitors call it from the
// starting thread, so their calls do not wait.
struct Running {
  std::mutex Lock;
  std::condition_variable Changed;
  std::shared_ptr<SpoolerService> Service;
  std::thread::id Starter;
};

Running& TheRunning() {
  static Running& running = *new Running;
  return running;
}

}  // namespace

std::shared_ptr<SpoolerService> SpoolerService::Get() {
  Running& running = TheRunning();
  std::unique_lock lock(running.Lock);
  running.Changed.wait(lock, [&] {
    return running.Starter == std::thread::id() || running.Starter == std::this_thread::get_id();
  });
  if (running.Service) return running.Service;
  const auto service = running.Service = std::make_shared<SpoolerService>();
  running.Starter = std::this_thread::get_id();
  lock.unlock();
  const base::ScopeGuard started([&] {
    lock.lock();
    running.Starter = {};
    running.Changed.notify_all();
  });
  try {
    JobStore().Prepare();
  } catch (const std::system_error&) {  // programs that print will get an error for the folder
  }
  service->LoadMonitors();
  service->TakeUpJobs();
  service->StartWatching();
  return service;
}

void SpoolerService::Stop(std::chrono::milliseconds wait) {
  Running& running = TheRunning();
  std::unique_lock lock(running.Lock);
  std::shared_ptr<SpoolerService> service = running.Service;
  lock.unlock();
  if (!service) return;
  // The spooler is still running, because its monitors call it until they end.
  service->Finish(wait);
  lock.lock();
  if (running.Service == service) running.Service = nullptr;
  lock.unlock();
}

bool SpoolerService::IsAnySending() {
  Running& running = TheRunning();
  std::unique_lock lock(running.Lock);
  const std::shared_ptr<SpoolerService> service = running.Service;
  lock.unlock();
  if (!service) return false;
  const std::lock_guard guard(service->FLock);
  return std::ranges::any_of(service->FConnections, [](const auto& connection) {
    return connection.second->LastDelivery().HasBegun;
  });
}

void SpoolerService::LoadMonitors() {
  FindMonitor(kLocalPortMonitor);
  // A monitor that fails to start here is started again when a program needs it.
  for (const std::u16string& name : RegistrySubkeys(MonitorsKey())) FindMonitor(name);
}

void SpoolerService::TakeUpJobs() {
  const JobStore store;
  std::vector<std::u16string> ports;
  for (const uint32_t id : store.Ids()) {
    const auto job = store.Find(id);
    if (!job) continue;
    ports.push_back(PortOfJob(*job));
    // Deleted together with its printer.
    if (job->Deleting && ports.back().empty()) store.Remove(id);
  }
  std::sort(ports.begin(), ports.end());
  ports.erase(std::unique(ports.begin(), ports.end()), ports.end());
  for (const std::u16string& port : ports) Wake(port);
}

void SpoolerService::StartWatching() {
  const std::lock_guard guard(FLock);
  if (!FStopping) FWatcher = std::thread([this] { WatchJobs(); });
}

void SpoolerService::WatchJobs() {
  // Removes temporary files of programs that were killed while saving settings. This happens in
  // this thread because nobody waits for it.
  base::SafeFile::RemoveLeftoversBelow(base::RootFolder());
  constexpr std::chrono::seconds kInterval(2);
  std::unique_lock lock(FLock);
  while (!FChanged.wait_for(lock, kInterval, [this] { return FStopping; })) {
    lock.unlock();
    try {
      TakeUpJobs();
    } catch (const std::exception&) {  // there may be enough memory next time
    }
    lock.lock();
  }
}

std::vector<std::shared_ptr<Monitor>> SpoolerService::PortMonitors() const {
  const std::lock_guard guard(FLock);
  std::vector<std::shared_ptr<Monitor>> monitors;
  for (const auto& monitor : FMonitors)
    if (monitor->HasPorts()) monitors.push_back(monitor);
  return monitors;
}

std::shared_ptr<Monitor> SpoolerService::FindRunning(const std::u16string& name) const {
  const std::lock_guard guard(FLock);
  const auto found = std::find_if(FMonitors.begin(), FMonitors.end(), [&](const auto& monitor) {
    return SameName(monitor->Name(), name);
  });
  return found == FMonitors.end() ? nullptr : *found;
}

std::shared_ptr<Monitor> SpoolerService::FindMonitor(const std::u16string& name) {
  if (auto running = FindRunning(name)) return running;
  const std::lock_guard starting(FStartLock);
  if (auto running = FindRunning(name)) return running;
  auto started = Monitor::Start(name);
  if (!started) return nullptr;
  const std::lock_guard guard(FLock);
  return FMonitors.emplace_back(std::move(started));
}

void SpoolerService::ForgetMonitor(const std::u16string& name) {
  // The last user shuts the monitor down, which must not happen under the lock.
  const auto monitor = FindRunning(name);
  const std::lock_guard guard(FLock);
  std::erase(FMonitors, monitor);
}

std::shared_ptr<Monitor> SpoolerService::FindPortMonitor(std::u16string_view port) const {
  if (IsFilePort(port)) return FindRunning(kLocalPortMonitor);
  for (const auto& monitor : PortMonitors())
    for (const ListedPort& listed : PortsOf(*monitor))
      if (SameName(listed.Name, port)) return monitor;
  SetLastError(ERROR_UNKNOWN_PORT);
  return nullptr;
}

std::shared_ptr<PortConnection> SpoolerService::Connect(const std::u16string& printer) {
  std::u16string port = PortOfPrinter(printer);
  const std::u16string languageName = LanguageMonitorOf(printer);
  const std::pair key(FoldName(port), FoldName(languageName));
  // Belongs to a deleted printer; must not be closed under the lock.
  std::shared_ptr<PortConnection> abandoned;
  {
    const std::lock_guard guard(FLock);
    if (const auto open = FConnections.find(key); open != FConnections.end()) {
      if (RegistryKeyExists(PrinterKey(open->second->Printer()))) return open->second;
      abandoned = std::move(open->second);
      FConnections.erase(open);
    }
  }
  auto portMonitor = FindPortMonitor(port);
  if (!portMonitor) return nullptr;
  std::shared_ptr<Monitor> language;
  if (!languageName.empty()) {
    language = FindMonitor(languageName);
    if (!language) return nullptr;
    if (!language->IsLanguageMonitor()) {
      SetLastError(ERROR_INVALID_PRINT_MONITOR);
      return nullptr;
    }
  }
  auto connection =
      PortConnection::Open(std::move(port), printer, std::move(portMonitor), std::move(language));
  if (!connection) return nullptr;
  // Another thread may have opened a connection first. Ours is then closed, but not under the lock.
  const std::lock_guard guard(FLock);
  return FConnections.emplace(key, connection).first->second;
}

void SpoolerService::Wake(const std::u16string& port) {
  const std::lock_guard guard(FLock);
  if (FStopping || port.empty()) return;
  auto& queue = FQueues[FoldName(port)];
  if (!queue) queue = PortQueue::Start(shared_from_this(), port);
  queue->Wake();
}

void SpoolerService::Finish(std::chrono::milliseconds wait) {
  const auto end = std::chrono::steady_clock::now() + wait;
  decltype(FQueues) queues;
  std::thread watcher;
  {
    const std::lock_guard guard(FLock);
    FStopping = true;
    queues.swap(FQueues);
    watcher.swap(FWatcher);
  }
  FChanged.notify_all();
  if (watcher.joinable()) watcher.join();
  for (const auto& [port, queue] : queues) queue->RequestStop();
  for (const auto& [port, queue] : queues) queue->WaitForEnd(end);
}

void StartSpooler() {
  SpoolerService::Get();
}

void StopSpooler(uint32_t milliseconds) {
  SpoolerService::Stop(std::chrono::milliseconds(milliseconds));
}

bool IsSendingJob() {
  return SpoolerService::IsAnySending();
}

}  // namespace platform
