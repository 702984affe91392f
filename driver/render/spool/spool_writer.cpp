#include "driver/render/spool/spool_writer.h"

#include <utility>

namespace thermdrv {

std::string EscapeMonitorMarkers(std::string_view bytes) {
  std::string escaped;
  escaped.reserve(bytes.size() + 1);
  size_t matched = 0;
  for (const char byte : bytes) {
    escaped += byte;
    // A byte that interrupts a match cannot start the next one, so ESC ESC # # is left as it is.
    matched = byte == kMonitorMarker[matched] ? matched + 1 : 0;
    if (matched < kMonitorMarker.size()) continue;
    escaped += '0';
    matched = 0;
  }
  return escaped;
}

void SpoolWriter::StartDocument() {
  FInDocument = true;
  FFailed = false;
}

void SpoolWriter::EndDocument() {
  FInDocument = FFailed = false;
  TakeBuffer();
}

bool SpoolWriter::Write(std::string_view bytes, bool escapeMarkers) {
  if (FBuffering) {
    FBuffer += bytes;
    return true;
  }
  if (!FInDocument || bytes.empty()) return true;
  if (escapeMarkers && bytes.find(kMonitorMarker) != std::string_view::npos)
    return WriteDirectly(EscapeMonitorMarkers(bytes));
  return WriteDirectly(bytes);
}

bool SpoolWriter::WriteDirectly(std::string_view bytes) {
  FFailed = FFailed || !FSink(bytes);
  return !FFailed;
}

void SpoolWriter::StartBuffering() {
  FBuffer.clear();
  FBuffering = true;
}

std::string SpoolWriter::TakeBuffer() {
  FBuffering = false;
  return std::exchange(FBuffer, {});
}

}  // namespace thermdrv
