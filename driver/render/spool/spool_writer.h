// The one way out for the bytes of a job: to the spooler, or into a buffer while the job's length
// is still to be patched into them.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace thermdrv {

// What the language monitor takes for the start of a message to itself.
inline constexpr std::string_view kMonitorMarker = "\x1B##";

// The bytes with a '0' after each marker, which tells the monitor that it is data.
std::string EscapeMonitorMarkers(std::string_view bytes);

class SpoolWriter {
 public:
  // Takes all of the bytes, or returns false.
  using Sink = std::function<bool(std::string_view bytes)>;

  explicit SpoolWriter(Sink sink) : FSink(std::move(sink)) {}

  // Bytes that are written outside a document are dropped.
  void StartDocument();
  // Drops what is still buffered.
  void EndDocument();
  bool InDocument() const { return FInDocument; }

  // Once a write has failed, nothing more of the document goes out.
  bool Failed() const { return FFailed; }

  // Buffered bytes are never escaped.
  bool Write(std::string_view bytes, bool escapeMarkers);
  // Bypasses the buffer.
  bool WriteDirectly(std::string_view bytes);

  bool Buffering() const { return FBuffering; }
  // Drops what the buffer holds.
  void StartBuffering();
  // Ends the buffering.
  std::string TakeBuffer();

 private:
  Sink FSink;
  std::string FBuffer;
  bool FBuffering = false;
  bool FInDocument = false;
  bool FFailed = false;
};

}  // namespace thermdrv
