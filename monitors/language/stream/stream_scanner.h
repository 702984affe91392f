// Takes the data of a job apart: plain data goes on to the printer straight from the caller's
// buffer, blocks behind markers are removed or passed on, and their actions run in between.
//
// Only what may be the beginning of a marker, or a block that is not complete yet, is held back.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "monitors/language/stream/parse_handler.h"

namespace vlm {

enum class HookEvent { BlockStart = 4, BlockEnd = 9 };

struct HookAction {
  int Type;
  int Argument;
  HookEvent Event;
  bool IsRepeated;  // the action ran before for this block and was not done
};

enum class HookResult {
  Done,
  NotYet,  // the job waits at the marker; the action runs again with the next call
  Failed,  // as NotYet, and the caller's write fails
};

class StreamTarget {
 public:
  // Sends data. May take less than it is given. False when the caller is to know of a failure.
  virtual bool Send(std::string_view data, size_t& taken) = 0;
  virtual HookResult RunHookAction(const HookAction& action) = 0;

 protected:
  ~StreamTarget() = default;
};

class StreamScanner {
 public:
  // Begins a new job. Its data is scanned when it begins with a marker of `hooks`, else by the
  // brand's parser when there is one. With `brandFirst` the brand's parser, or else `hooks`, always
  // scans.
  void Start(TParseHandler& hooks, TParseHandler* brand, bool brandFirst);

  // `taken` is the number of bytes that the caller need not offer again. Returns after each action,
  // so that a handler sees the action's result before more data goes out.
  bool Write(std::string_view data, size_t& taken, StreamTarget& target);

  // Ends the job: bytes that were held back are sent as they are. False while some of them remain,
  // or the action of the last marker is not done.
  bool Finish(StreamTarget& target);

  // Whether the job stands at an action that is not done.
  bool IsWaiting() const { return FHasActed; }
  bool HasData() const { return FHasData; }
  // The block whose end action runs, when its pattern says that it is kept.
  std::string_view KeptBlock() const { return FKeptBlock; }

 private:
  enum class Stage { Searching, StartAction, Measuring, Delivering, Rest, EndAction };
  enum class Outcome { UsedUp, NeedsMoreData, Stopped, Failed };
  struct Progress {
    size_t Done;  // bytes sent or skipped
    Outcome Result;
  };
  // Goes on until `enough` bytes are done, or something stops it.
  Progress Advance(std::string_view data, size_t enough, bool isLast, StreamTarget& target);
  bool ChooseParser(std::string_view data, bool isLast);
  TParseHandler::Match NextStop(std::string_view data, bool isLast) const;
  bool Measure(std::string_view data, bool isLast);
  void Deliver(size_t send, size_t skip, Stage afterwards);
  HookResult Act(HookEvent event, StreamTarget& target);

  TParseHandler* FHooks = nullptr;
  TParseHandler* FBrand = nullptr;
  bool FBrandFirst = false;
  bool FHasData = false;
  bool FIsChosen = false;
  TParseHandler* FParser = nullptr;  // null when the job is not scanned

  Stage FStage = Stage::Searching;
  const Pattern* FPattern = nullptr;
  size_t FToSend = 0, FToSkip = 0;  // what is left to deliver
  Stage FAfterwards = Stage::Searching;
  bool FHasActed = false;
  std::string FKeptBlock;
  std::string FHeld;
};

}  // namespace vlm
