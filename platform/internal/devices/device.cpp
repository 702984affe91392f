#include <fcntl.h>
#include <linux/lp.h>
#include <sys/file.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <termios.h>
#include <unistd.h>

#include <optional>
#include <thread>

#include "platform/devices.h"
#include "platform/internal/devices/descriptor.h"
#include "platform/internal/devices/host_device.h"
#include "platform/internal/devices/serial_line.h"
#include "platform/registry.h"
#include "platform/types.h"

namespace platform {
namespace {

using Milliseconds = std::chrono::milliseconds;

// A pause between attempts. Some devices report that they are ready although they cannot transfer
// any data.
constexpr Milliseconds kPause(2);

Clock::time_point EndOf(uint32_t size, uint32_t multiplier, uint32_t constant) {
  constexpr double kLongest = 1e10;
  if (multiplier == 0 && constant == 0) return Clock::time_point::max();
  const double wait = static_cast<double>(multiplier) * size + constant;
  return Clock::now() + Milliseconds(static_cast<int64_t>(std::min(wait, kLongest)));
}

// Waits until the device may be ready again. Returns false when the time is over.
bool WaitToGoOn(int descriptor, short event, Clock::time_point end) {
  const auto start = Clock::now();
  const bool ready = end == Clock::time_point::max()
                         ? PollUntil(descriptor, event, start + std::chrono::hours(1))
                         : PollUntil(descriptor, event, end);
  if (ready && Clock::now() - start < kPause) std::this_thread::sleep_for(kPause);
  return Clock::now() < end;
}

// Returns the flags for opening the path. A missing device must not be created as a file, because
// all jobs would disappear in it.
int CreationFlag(const std::filesystem::path& path) {
  return path.native().starts_with("/dev/") ? 0 : O_CREAT;
}

std::u16string SerialKey(std::u16string_view name) {
  return std::u16string(kLocalMachine) + u"SYSTEM\\CurrentControlSet\\Control\\Serial\\" +
         PlainDeviceName(name);
}

std::optional<SerialSettings> StoredSettings(std::u16string_view name) {
  const auto value = ReadRegistry(SerialKey(name), u"Settings");
  if (!value || value->Data.size() != sizeof(SerialSettings)) return std::nullopt;
  SerialSettings settings;
  std::memcpy(&settings, value->Data.data(), sizeof settings);
  return settings;
}

}  // namespace

std::unique_ptr<Device> Device::Open(std::u16string_view name, Mode mode) {
  const std::filesystem::path host = HostDevice(PlainDeviceName(name));
  int flags = O_RDWR | O_NOCTTY | O_NONBLOCK | O_CLOEXEC;
  if (mode == Mode::Output) flags |= CreationFlag(host);
  const int descriptor = host.empty() ? -1 : open(host.c_str(), flags, 0666);
  if (descriptor < 0) {
    if (host.empty()) errno = ENOENT;
    FailErrno();
    return nullptr;
  }
  std::unique_ptr<Device> device(new Device(descriptor));
  if (mode != Mode::Shared && flock(descriptor, LOCK_EX | LOCK_NB) != 0) {
    SetLastError(ERROR_SHARING_VIOLATION);
    return nullptr;
  }
  struct stat status {};
  fstat(descriptor, &status);
  if (mode == Mode::Output && S_ISREG(status.st_mode) && ftruncate(descriptor, 0) != 0) {
    FailErrno();
    return nullptr;
  }
  const auto settings = StoredSettings(name);
  if (isatty(descriptor) && !SetUpSerialLine(descriptor, settings ? &*settings : nullptr)) {
    FailErrno();
    return nullptr;
  }
  return device;
}

std::unique_ptr<Device> Device::OpenToAppend(const std::filesystem::path& file) {
  constexpr int kFlags = O_WRONLY | O_APPEND | O_NOCTTY | O_NONBLOCK | O_CLOEXEC;
  const int descriptor = open(file.c_str(), kFlags | CreationFlag(file), 0666);
  if (descriptor >= 0) return std::unique_ptr<Device>(new Device(descriptor));
  FailErrno();
  return nullptr;
}

Device::~Device() {
  // Otherwise closing the device would wait until the data is sent.
  if (HasUnsent()) tcflush(FDescriptor, TCOFLUSH);
  close(FDescriptor);
}

bool Device::SetSerial(const SerialSettings& settings) {
  return SetUpSerialLine(FDescriptor, &settings) || FailErrno();
}

bool Device::Read(void* buffer, uint32_t size, uint32_t* read) {
  *read = 0;
  const auto& t = FTimeOuts;
  const bool noInterval = t.ReadIntervalTimeout == 0 || t.ReadIntervalTimeout == MAXDWORD;
  const bool onlyWhatIsThere = t.ReadIntervalTimeout == MAXDWORD &&
                               t.ReadTotalTimeoutMultiplier == 0 && t.ReadTotalTimeoutConstant == 0;
  const auto end = onlyWhatIsThere
                       ? Clock::now()
                       : EndOf(size, t.ReadTotalTimeoutMultiplier, t.ReadTotalTimeoutConstant);
  while (*read < size) {
    const ssize_t got = ::read(FDescriptor, static_cast<char*>(buffer) + *read, size - *read);
    if (got == 0) return true;  // the end of a file, or no program at the other end
    if (got > 0) {
      *read += static_cast<uint32_t>(got);
      continue;
    }
    if (errno == EINTR) continue;
    if (errno != EAGAIN) return *read > 0 || FailErrno();
    const auto pauseEnd = *read == 0 || noInterval
                              ? end
                              : std::min(end, Clock::now() + Milliseconds(t.ReadIntervalTimeout));
    if (!WaitToGoOn(FDescriptor, POLLIN, pauseEnd)) return true;
  }
  return true;
}

bool Device::Write(const void* data, uint32_t size, uint32_t* written) {
  *written = 0;
  const auto end =
      EndOf(size, FTimeOuts.WriteTotalTimeoutMultiplier, FTimeOuts.WriteTotalTimeoutConstant);
  while (*written < size) {
    const ssize_t done =
        write(FDescriptor, static_cast<const char*>(data) + *written, size - *written);
    if (done > 0) *written += static_cast<uint32_t>(done);
    if (done > 0 || (done < 0 && errno == EINTR)) continue;
    if (done < 0 && errno != EAGAIN) return FailErrno();
    if (!WaitToGoOn(FDescriptor, POLLOUT, end)) return true;
  }
  return true;
}

bool Device::HasUnsent() const {
  int waiting = 0;
  if (ioctl(FDescriptor, TIOCOUTQ, &waiting) == 0) return waiting > 0;
  // A USB printer counts bytes as written while they are still on their way, and closing the device
  // would discard them. It is ready for more only when they have arrived.
  return !PollUntil(FDescriptor, POLLOUT, Clock::now());
}

bool Device::IsGone() const {
  // The kernel needs a moment to notice that a USB printer was switched off. Until then, only its
  // status cannot be read any more.
  constexpr Milliseconds kNotice(500);
  int status = 0;
  const bool isSilent = ioctl(FDescriptor, LPGETSTATUS, &status) != 0 && errno == EIO;
  return PollUntil(FDescriptor, 0, Clock::now() + (isSilent ? kNotice : Milliseconds(0)));
}

bool Device::Flush(const std::function<bool()>& isGivenUp) {
  constexpr Milliseconds kLook(20);
  while (HasUnsent()) {
    if (isGivenUp && isGivenUp()) return Fail(ERROR_PRINT_CANCELLED);
    std::this_thread::sleep_for(kLook);
  }
  // A device that is gone ends the wait, too, and has lost its last bytes.
  if (IsGone()) return Fail(ERROR_CONNECTION_ABORTED);
  const auto flush = [&] {
    return isatty(FDescriptor) ? tcdrain(FDescriptor) : fsync(FDescriptor);
  };
  while (flush() != 0) {
    if (errno == EINVAL || errno == ENOTSUP) return true;  // the device has no buffer to flush
    if (errno != EINTR) return FailErrno();
  }
  return true;
}

bool SetDefaultCommConfigW(std::u16string_view name, const COMMCONFIG& config) {
  constexpr uint32_t kCtsFlow = 0x4, kXonXoffOut = 0x100;
  constexpr uint8_t kMostParity = 4, kMostStopBits = 2;
  const auto& line = config.dcb;
  if (PlainDeviceName(name).empty() || line.ByteSize < 5 || line.ByteSize > 8 ||
      line.Parity > kMostParity || line.StopBits > kMostStopBits) {
    return Fail(ERROR_INVALID_PARAMETER);
  }
  using Handshake = SerialSettings::HandshakeKind;
  const SerialSettings settings{line.BaudRate, line.ByteSize,
                                static_cast<SerialSettings::ParityKind>(line.Parity),
                                static_cast<SerialSettings::StopBitCount>(line.StopBits),
                                line.Flags & kXonXoffOut ? Handshake::XonXoff
                                : line.Flags & kCtsFlow  ? Handshake::Hardware
                                                         : Handshake::None};
  const uint32_t result = WriteRegistry(SerialKey(name), u"Settings",
                                        RegistryValue::Binary(&settings, sizeof settings));
  return result == ERROR_SUCCESS || Fail(result);
}

}  // namespace platform
