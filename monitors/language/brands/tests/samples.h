// A sample job for every brand, with a printer that reports no errors and the bytes that it must
// receive.
#pragma once

#include <ostream>
#include "monitors/language/brands/tests/printers.h"

namespace vlm::testing {

struct Sample {
  std::string Name;
  uint16_t Code;
  std::string Job;
  Printer Device;
  std::string Wire;           // the bytes that the printer must receive
  int32_t Status;             // the status that the printer reports afterwards
  bool NeedsAnswers = false;  // the job is printed only if the printer answers
  std::string Greeting = "";
};
std::vector<Sample> Samples();
inline void PrintTo(const Sample& sample, std::ostream* out) {
  *out << sample.Name;
}

// Replies that several tests need.
std::string ZplReply(std::vector<size_t> flags = {});
std::string KioskReply(const std::string& errors, const std::string& warnings);
std::string EpsonReply(const std::string& error, const std::string& state,
                       const std::string& warning = "");
std::string SatoReply(char status);
std::string PagoLine(const std::string& text);
std::string ReaJetBlock(int state, int group = 0, int number = 0);
std::string VideojetMessage(const std::string& name);
std::string VideojetAnswer(char result);

}  // namespace vlm::testing
