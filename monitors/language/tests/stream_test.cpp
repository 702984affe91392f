// Tests how the data of jobs is split, and sent to printers that accept only a little at a time.
#include <gtest/gtest.h>

#include <deque>

#include "monitors/language/stream/hook_parsers.h"
#include "monitors/language/stream/stream_scanner.h"

namespace vlm {
namespace {

using namespace std::string_literals;

// Records the received data, with the actions in between.
class Printer final : public StreamTarget {
 public:
  explicit Printer(size_t mostAtOnce = SIZE_MAX) : FMostAtOnce(mostAtOnce) {}

  bool Send(std::string_view data, size_t& taken) override {
    taken = std::min(data.size(), FMostAtOnce);
    Received += data.substr(0, taken);
    return true;
  }
  HookResult RunHookAction(const HookAction& action) override {
    Received += '<' + std::to_string(action.Type) + ',' + std::to_string(action.Argument) +
                (action.Event == HookEvent::BlockStart ? " before" : "") +
                (action.IsRepeated ? " again" : "") + '>';
    const HookResult result = Results.empty() ? HookResult::Done : Results.front();
    if (!Results.empty()) Results.pop_front();
    return result;
  }

  std::string Received;
  std::deque<HookResult> Results;

 private:
  size_t FMostAtOnce;
};

std::string Deliver(StreamScanner& scanner, std::string_view job, size_t piece, size_t mostAtOnce) {
  Printer printer(mostAtOnce);
  constexpr int kMostCalls = 10000;
  for (int i = 0; i < kMostCalls && !job.empty(); ++i) {
    size_t taken = 0;
    EXPECT_TRUE(scanner.Write(job.substr(0, piece), taken, printer));
    job.remove_prefix(taken);
  }
  EXPECT_TRUE(job.empty());
  for (int i = 0; i < kMostCalls && !scanner.Finish(printer);) ++i;
  return printer.Received;
}

void ExpectDelivery(TParseHandler& hooks, TParseHandler* brand, std::string_view job,
                    const std::string& expected) {
  for (const size_t piece : {1, 2, 3, 5, 7, 1000})
    for (const size_t mostAtOnce : {1, 4, 1000}) {
      StreamScanner scanner;
      scanner.Start(hooks, brand, false);
      EXPECT_EQ(Deliver(scanner, job, piece, mostAtOnce), expected)
          << "pieces of " << piece << ", sent by " << mostAtOnce;
    }
}

const std::string kHeader = "\x1b##\x01\x02\0hi"s, kJobEnd = "\x1b##\x05\0\0"s;

TEST(Stream, MarkersAreTakenOutOfJobsThatBeginWithOne) {
  const struct {
    std::string Job, Received;
  } cases[] = {
      {kHeader + "\x1b[label" + kJobEnd, "<2,1>\x1b[label"},
      {kJobEnd + "\x1b\x1b##\x03\x03\0abc"s + "x" + "\x1b##\x04\0\0"s, "\x1b<2,2>x<3,3>"},
      {kJobEnd + "a\x1b##0b", "a\x1b##b"},
      {"plain" + kHeader + kJobEnd, "plain" + kHeader + kJobEnd},
      {"\x1b#", "\x1b#"},
      // An incomplete marker at the end of the job is sent as data, unless only its length is
      // missing.
      {kJobEnd + "data\x1b", "data\x1b"},
      {kJobEnd +
           "data\x1b##\x01\xff\xff"
           "abc" +
           kHeader,
       "data\x1b##\x01\xff\xff"
       "abc<2,1>"},
      {kJobEnd + "data\x1b##\x05", "data"},
  };
  TParseHandlerHook hooks;
  for (const auto& [job, received] : cases) ExpectDelivery(hooks, nullptr, job, received);
}

TEST(Stream, MakersPrintersGetTimeAfterTwoCommands) {
  TParseHandlerOrvHook hooks;
  ExpectDelivery(hooks, nullptr, kJobEnd + "a\x1btb\x1b\x63\x1bx\x1b##0",
                 "a\x1bt<8,1000>b\x1b\x63<8,3000>\x1bx\x1b##0");
  ExpectDelivery(hooks, nullptr, kJobEnd + "\x1b:\x1b\x1b\x65nd-of-data\x1b\x65nd",
                 "\x1b:<11,1>\x1b\x1b\x65nd-of-data<11,0>\x1b\x65nd");
}

TEST(Stream, LargeBlocksAndLongPlainDataPass) {
  const std::string plain(300'000, 'p');
  const std::string block = "\x1b##\x03\xff\xff"s + std::string(0xFFFF, '\x1b');
  TParseHandlerHook hooks;
  for (const size_t piece : {1000, 65536, 1'000'000}) {
    StreamScanner scanner;
    scanner.Start(hooks, nullptr, false);
    EXPECT_TRUE(Deliver(scanner, kJobEnd + plain + block + plain + "\x1b", piece, SIZE_MAX) ==
                plain + "<2,2>" + plain + "\x1b");
  }
}

TEST(Stream, JobWaitsAtMarkerUntilItsActionIsDone) {
  TParseHandlerHook hooks;
  StreamScanner scanner;
  scanner.Start(hooks, nullptr, false);
  Printer printer;
  printer.Results = {HookResult::NotYet, HookResult::Failed, HookResult::Done};
  const std::string job = kHeader + "data";
  size_t taken = 0, all = 0;
  for (const bool success : {true, false, true, true}) {
    EXPECT_EQ(scanner.Write(std::string_view(job).substr(all), taken, printer), success);
    all += taken;
  }
  EXPECT_EQ(printer.Received, "<2,1><2,1 again><2,1 again>data");
  EXPECT_EQ(all, job.size());
}

// A simplified brand language: commands that are prefixes of others, a picture with its length,
// text up to the next command, and an action before a label.
class BrandParser final : public TParseHandler {
 public:
  BrandParser()
      : TParseHandler({{1,
                        "\x1b"
                        "A",
                        1, StartsAction | PassesOn, 1, 0, false},
                       {2, "\x1bZ", 1, EndsWithAction | PassesOn, 1000, 0, false},
                       {3, "\x1bZ\x03", 1, EndsWithAction | PassesOn, 1001, 0, false},
                       {4, "\x1bG", 2, PassesOn, 0, 0, false},
                       {5, "TEXT:", kOpenEndedBlock, EndsWithAction | Removed, 1002, 0, false}}) {}

  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override {
    if (pattern.Id != 4) return pattern.Bytes.size();
    if (data.size() < 3) return std::nullopt;
    return 3 + data[2] - '0';
  }
  Rest BlockRest(std::string_view data, const Pattern&) override {
    const size_t end = data.find('\x1b');
    return {std::min(end, data.size()), end != data.npos};
  }
};

TEST(Stream, BrandsHaveLanguagesOfTheirOwn) {
  TParseHandlerHook hooks;
  BrandParser brand;
  ExpectDelivery(hooks, &brand,
                 "\x1b"
                 "A\x1bG4\x1bZ\x1b"
                 "A.TEXT:gone\x1bZ\x03\x1bZ",
                 "<1,0 before>\x1b"
                 "A\x1bG4\x1bZ\x1b"
                 "A.<1002,0>\x1bZ\x03<1001,0>\x1bZ<1000,0>");
  // When a job begins with one of our driver's markers, the brand's parser must not scan it.
  ExpectDelivery(hooks, &brand, kJobEnd + "\x1bZ", "\x1bZ");
}

}  // namespace
}  // namespace vlm
