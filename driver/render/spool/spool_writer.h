// Every byte of a job goes through this class: to the spooler, or into a buffer while the job's
// length, which must come first, is unknown.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace thermdrv {

// The bytes with which messages to the language monitor begin.
inline constexpr std::string_view kMonitorMarker = "\x1B##";

// Inserts a '0' after each marker in the data, which tells the monitor that it is no message.
std::string EscapeMonitorMarkers(std::string_view bytes);

class SpoolWriter {
 public:
  // Receives the job's bytes. Returns false when it could not write all of them.
  using Sink = std::function<bool(std::string_view bytes)>;

  explicit SpoolWriter(Sink sink) : FSink(std::move(sink)) {}

  // Opens a document. Bytes that are written outside one are dropped.
  void StartDocument();
  // Closes the document and drops bytes that are still buffered.
  void EndDocument();
  bool InDocument() const { return FInDocument; }

  // Once a write has failed, nothing more of the document goes out.
  bool Failed() const { return FFailed; }

  // Buffered bytes are never escaped.
  bool Write(std::string_view bytes, bool escapeMarkers);
  // Writes to the spooler even while buffering.
  bool WriteDirectly(std::string_view bytes);

  bool Buffering() const { return FBuffering; }
  // Empties the buffer and collects later writes in it.
  void StartBuffering();
  // Ends the buffering and returns the buffered bytes.
  std::string TakeBuffer();

 private:
  Sink FSink;
  std::string FBuffer;
  bool FBuffering = false;
  bool FInDocument = false;
  bool FFailed = false;
};

}  // namespace thermdrv
