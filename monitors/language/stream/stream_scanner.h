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
  bool IsRepeated;  // the action was already executed for this block, but was not finished
};

enum class HookResult {
  Done,
  NotYet,  // the job waits at the marker; the action runs again with the next call
  Failed,  // like NotYet, but the caller's write fails
};

class StreamTarget {
 public:
  // Sends data. May accept only a part of it. Returns false if the caller must be informed of an
  // error.
  virtual bool Send(std::string_view data, size_t& taken) = 0;
  virtual HookResult RunHookAction(const HookAction& action) = 0;

 protected:
  ~StreamTarget() = default;
};

class StreamScanner {
 public:
  // Begins a new job. `hooks` parses the job if its data begins with one of the markers of `hooks`,
  // else `brand`, which may be null. With `brandFirst`, `brand` parses every job, or `hooks` if
  // `brand` is null.
  void Start(TParseHandler& hooks, TParseHandler* brand, bool brandFirst);

  // `taken` is the number of bytes that the caller need not pass again. Returns after each action,
  // so that a handler can process the result of the action before more data is sent.
  bool Write(std::string_view data, size_t& taken, StreamTarget& target);

  // Ends the job: bytes that were held back are sent as they are. False while some of them remain,
  // or the action of the last marker is not done.
  bool Finish(StreamTarget& target);

  // Returns whether the job is waiting at an action that is not finished.
  bool IsWaiting() const { return FHasActed; }
  bool HasData() const { return FHasData; }
  // Returns the block whose end action is being executed, if its pattern requires storing it.
  std::string_view KeptBlock() const { return FKeptBlock; }

 private:
  enum class Stage { Searching, StartAction, Measuring, Delivering, Rest, EndAction };
  enum class Outcome { UsedUp, NeedsMoreData, Stopped, Failed };
  struct Progress {
    size_t Done;  // bytes sent or skipped
    Outcome Result;
  };
  // Continues until `enough` bytes were processed, or until it is interrupted.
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
  TParseHandler* FParser = nullptr;  // null if the job is not scanned

  Stage FStage = Stage::Searching;
  const Pattern* FPattern = nullptr;
  size_t FToSend = 0, FToSkip = 0;  // numbers of remaining bytes to send and to skip
  Stage FAfterwards = Stage::Searching;
  bool FHasActed = false;
  std::string FKeptBlock;
  std::string FHeld;
};

}  // namespace vlm
