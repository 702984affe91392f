// Simulated printers of other makes, and the markers in their jobs. Each printer is a function that
// receives bytes, cut at any position, and returns its answer.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace vlm::testing {

using namespace std::string_literals;

using Printer = std::function<std::string(std::string_view received)>;

// Returns a printer with a script: when it has received the first text of a pair, it answers with
// the second.
Printer Answering(std::vector<std::pair<std::string, std::string>> script);

struct CotPrinter {
  std::string operator()(std::string_view received);
  static std::string Packet(const std::string& text) { return '\x01' + text + '\x04'; }

  bool IsXpp2 = true;
  size_t BufferSize = 1000;
  bool ReportsPages = true;
  size_t FailsAfter = SIZE_MAX;  // after this many bytes, the printer drops its data and recovers

  std::vector<std::string> Pages;  // each with the data before it
  std::vector<size_t> PacketSizes;
  size_t MostInWindow = 0;

 private:
  std::string TakeCommand();
  std::string FInput, FPage;
  size_t FWindow = 0, FTotal = 0;
  bool FAwaitsClear = false;
};

struct MacsaPrinter {
  std::string operator()(std::string_view received);

  uint16_t EndResult = 0;
  int Alarms = 0;  // the number of print requests that are refused
  std::string Name, File, Selected;
  // A letter for each command: "d" for a block of data, "e" for the end of a file.
  std::string Commands;

 private:
  std::string Obey(char command, const std::string& body);
  std::string FInput;
  size_t FMissing = 0;
};

std::string Word(uint32_t value, size_t size = 2);
std::string Marker(char code, const std::string& payload = "");
// Returns a job header. With both options it has its greatest length.
std::string Header(bool waitsForPrinter = true, uint16_t firstOption = 0,
                   uint16_t secondOption = 0);
std::string Label(int labels = 1, uint16_t rfidMask = 0, const std::string& rfidTypes = "");
inline const std::string kReport = Marker(4), kEnd = Marker(5);

}  // namespace vlm::testing
