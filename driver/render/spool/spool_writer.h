// Writes all data of a job. The data is sent to the spooler, or buffered as long as the job's
// length is unknown and must be sent first.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace thermdrv {

// The bytes with which messages to the language monitor begin.
inline constexpr std::string_view kMonitorMarker = "\x1B##";

// Inserts a '0' behind each marker in the data, so that the monitor does not interpret it as a
// message.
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

  // Returns whether writing has failed. After that, no more data of the document is sent.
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
