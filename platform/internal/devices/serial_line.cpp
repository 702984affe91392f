#include "platform/internal/devices/serial_line.h"

// The C library's header lacks speeds such as 14400 and 128000, so the kernel's header is used.
#include <asm/termbits.h>
#include <sys/ioctl.h>

namespace platform {
namespace {

void SetForm(termios2& line, const SerialSettings& settings) {
  using Parity = SerialSettings::ParityKind;
  using Handshake = SerialSettings::HandshakeKind;
  constexpr tcflag_t kSizes[] = {CS5, CS6, CS7, CS8};

  line.c_cflag &= ~(CSIZE | PARENB | PARODD | CMSPAR | CSTOPB | CRTSCTS);
  line.c_cflag |= kSizes[std::clamp<int>(settings.DataBits, 5, 8) - 5];
  if (settings.Parity != Parity::None) line.c_cflag |= PARENB;
  if (settings.Parity == Parity::Odd || settings.Parity == Parity::Mark) line.c_cflag |= PARODD;
  if (settings.Parity == Parity::Mark || settings.Parity == Parity::Space) line.c_cflag |= CMSPAR;
  if (settings.StopBits != SerialSettings::StopBitCount::One) line.c_cflag |= CSTOPB;
  if (settings.Handshake == Handshake::Hardware) line.c_cflag |= CRTSCTS;
  if (settings.Handshake == Handshake::XonXoff) line.c_iflag |= IXON | IXOFF;
  if (settings.BaudRate == 0) return;
  line.c_cflag = (line.c_cflag & ~(CBAUD | CBAUD << IBSHIFT)) | BOTHER | BOTHER << IBSHIFT;
  line.c_ispeed = line.c_ospeed = settings.BaudRate;
}

}  // namespace

bool SetUpSerialLine(int descriptor, const SerialSettings* settings) {
  termios2 line{};
  if (ioctl(descriptor, TCGETS2, &line) != 0) return false;
  line.c_iflag = 0;
  line.c_oflag = 0;
  line.c_lflag = 0;
  line.c_cc[VMIN] = 1;
  line.c_cc[VTIME] = 0;
  line.c_cflag |= CREAD | CLOCAL;
  if (settings) SetForm(line, *settings);
  return ioctl(descriptor, TCSETS2, &line) == 0;
}

}  // namespace platform
