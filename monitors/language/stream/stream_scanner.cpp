#include "monitors/language/stream/stream_scanner.h"

#include <algorithm>
#include <utility>

namespace vlm {
namespace {

// The longest block that is possible. No marker of a driver states more, so a larger number means
// that the bytes are data.
constexpr size_t kMostHeld = 1 << 20;

}  // namespace

void StreamScanner::Start(TParseHandler& hooks, TParseHandler* brand, bool brandFirst) {
  *this = {};
  FHooks = &hooks;
  FBrand = brand;
  FBrandFirst = brandFirst;
}

bool StreamScanner::Write(std::string_view data, size_t& taken, StreamTarget& target) {
  FHasData = true;
  taken = 0;
  while (!FHeld.empty()) {
    // Only this much data is copied behind the held bytes. The rest can be sent from its place.
    constexpr size_t kJoined = 1 << 16;
    const std::string_view joined = data.substr(taken, kJoined);
    const size_t held = FHeld.size();
    FHeld += joined;
    const Progress progress = Advance(FHeld, held, false, target);
    if (progress.Done >= held) {
      taken += progress.Done - held;
      FHeld.clear();
    } else {
      FHeld.erase(0, progress.Done);
      if (progress.Result == Outcome::NeedsMoreData)
        taken += joined.size();
      else
        FHeld.erase(FHeld.size() - joined.size());
    }
    if (progress.Result == Outcome::Stopped) return true;
    if (progress.Result == Outcome::Failed) return false;
    if (!FHeld.empty() && taken == data.size()) return true;
  }
  const Progress progress = Advance(data.substr(taken), data.size(), false, target);
  taken += progress.Done;
  if (progress.Result == Outcome::NeedsMoreData) {
    FHeld = data.substr(taken);
    taken = data.size();
  }
  return progress.Result != Outcome::Failed;
}

bool StreamScanner::Finish(StreamTarget& target) {
  FHeld.erase(0, Advance(FHeld, FHeld.size(), true, target).Done);
  return FHeld.empty() && !IsWaiting();
}

StreamScanner::Progress StreamScanner::Advance(std::string_view data, size_t enough, bool isLast,
                                               StreamTarget& target) {
  size_t done = 0;
  for (;;) {
    const std::string_view rest = data.substr(done);
    if (FStage != Stage::EndAction && (rest.empty() || done >= enough))
      return {done, Outcome::UsedUp};
    switch (FStage) {
      case Stage::Searching: {
        if (!FIsChosen && !ChooseParser(rest, isLast)) return {done, Outcome::NeedsMoreData};
        const auto match =
            FParser ? NextStop(rest, isLast) : TParseHandler::Match{rest.size(), nullptr, false};
        if (match.Position > 0) {
          Deliver(match.Position, 0, Stage::Searching);
        } else if (match.NeedsMoreData) {
          return {done, Outcome::NeedsMoreData};
        } else {
          FPattern = match.Found;
          FStage = Stage::StartAction;
        }
        break;
      }
      case Stage::StartAction: {
        if (FPattern->Flags & StartsAction) {
          const HookResult result = Act(HookEvent::BlockStart, target);
          if (result == HookResult::Failed) return {done, Outcome::Failed};
          if (result == HookResult::NotYet) return {done, Outcome::Stopped};
        }
        const size_t marker = FPattern->Bytes.size();
        const bool isRemoved = FPattern->Flags & Removed;
        if (FPattern->BlockKind == kOpenEndedBlock)
          Deliver(isRemoved ? 0 : marker, isRemoved ? marker : 0, Stage::Rest);
        else
          FStage = Stage::Measuring;
        break;
      }
      case Stage::Measuring:
        if (!Measure(rest, isLast)) return {done, Outcome::NeedsMoreData};
        break;
      case Stage::Rest: {
        const auto [length, hasEnded] = FParser->BlockRest(rest, *FPattern);
        const size_t part = std::min(length, rest.size());
        const bool isRemoved = FPattern->Flags & Removed;
        Deliver(isRemoved ? 0 : part, isRemoved ? part : 0,
                hasEnded || part == 0 ? Stage::EndAction : Stage::Rest);
        break;
      }
      case Stage::Delivering: {
        if (FToSend == 0) {
          const size_t skipped = std::min(FToSkip, rest.size());
          done += skipped;
          Deliver(0, FToSkip - skipped, FAfterwards);
          break;
        }
        const std::string_view piece = rest.substr(0, FToSend);
        size_t taken = 0;
        const bool success = target.Send(piece, taken);
        taken = std::min(taken, piece.size());
        done += taken;
        Deliver(FToSend - taken, FToSkip, FAfterwards);
        if (!success) return {done, Outcome::Failed};
        if (taken < piece.size()) return {done, Outcome::Stopped};
        break;
      }
      case Stage::EndAction: {
        if (!(FPattern->Flags & EndsWithAction)) {
          FStage = Stage::Searching;
          break;
        }
        const HookResult result = Act(HookEvent::BlockEnd, target);
        if (result == HookResult::Done) {
          FStage = Stage::Searching;
          FKeptBlock.clear();
          if (isLast) break;
        }
        return {done, result == HookResult::Failed ? Outcome::Failed : Outcome::Stopped};
      }
    }
  }
}

bool StreamScanner::ChooseParser(std::string_view data, bool isLast) {
  if (FBrandFirst) {
    FParser = FBrand ? FBrand : FHooks;
  } else {
    const auto match = FHooks->Search(data, isLast);
    if (match.Position == 0 && match.NeedsMoreData) return false;
    FParser = match.Position == 0 ? FHooks : FBrand;
  }
  FIsChosen = true;
  return true;
}

// Finds the next command at which the data must be interrupted. Commands without an action are sent
// together with the data around them, because a language may have several in each label.
TParseHandler::Match StreamScanner::NextStop(std::string_view data, bool isLast) const {
  for (size_t at = 0;;) {
    TParseHandler::Match match = FParser->Search(data.substr(at), isLast);
    match.Position += at;
    if (!match.Found || match.Found->Flags != PassesOn) return match;
    const Pattern& pattern = *match.Found;
    const std::string_view block = data.substr(match.Position);
    const size_t marker = pattern.Bytes.size();
    std::optional<size_t> length;
    if (pattern.BlockKind != kOpenEndedBlock) {
      length = FParser->BlockLength(block, pattern);
    } else if (const auto rest = FParser->BlockRest(block.substr(marker), pattern); rest.HasEnded) {
      length = marker + rest.Length;
    }
    if (!length || *length > block.size()) return match;
    at = match.Position + std::max(*length, marker);
  }
}

bool StreamScanner::Measure(std::string_view data, bool isLast) {
  const int flags = FPattern->Flags;
  const size_t marker = FPattern->Bytes.size();
  const auto measured = FParser->BlockLength(data, *FPattern);
  const size_t length = std::max(measured.value_or(0), marker);
  if (measured && (flags & PassesOn) && !(flags & EndsWithAction)) {
    Deliver(length, 0, Stage::Searching);
  } else if (measured && length <= data.size()) {
    if (FPattern->KeepBlock) FKeptBlock = data.substr(0, length);
    const size_t skipped = flags & Removed ? length : flags & LosesLastByte ? 1 : 0;
    Deliver(length - skipped, skipped, Stage::EndAction);
  } else if (!isLast && std::max(length, data.size()) <= kMostHeld) {
    return false;
  } else if (isLast && !measured && (flags & Removed)) {
    // Older drivers end a job with a marker without a length.
    Deliver(0, data.size(), Stage::Searching);
  } else {
    Deliver(marker, 0, Stage::Searching);  // the bytes only looked like a block
  }
  return true;
}

void StreamScanner::Deliver(size_t send, size_t skip, Stage afterwards) {
  FToSend = send;
  FToSkip = skip;
  FAfterwards = afterwards;
  FStage = send + skip > 0 ? Stage::Delivering : afterwards;
}

HookResult StreamScanner::Act(HookEvent event, StreamTarget& target) {
  const HookResult result = target.RunHookAction(
      {FPattern->ActionType, FPattern->ActionArgument, event, std::exchange(FHasActed, true)});
  if (result == HookResult::Done) FHasActed = false;
  return result;
}

}  // namespace vlm
