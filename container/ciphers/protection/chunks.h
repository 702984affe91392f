// Encodes or decodes streams and files in pieces of 4096 bytes, and reports the progress.
#pragma once

#include <cstdint>
#include <functional>
#include <iosfwd>
#include <span>
#include <string>

namespace orv {

class TProtection;

using TProgressEvent =
    std::function<void(const TProtection* sender, int64_t current, int64_t maximal)>;

// Sets the callback for all streams and files. It runs on the thread that codes them; null removes
// it.
void SetProgress(TProgressEvent progress);
void DoProgress(const TProtection* sender, int64_t current, int64_t maximal);

using ChunkCoder = std::function<void(std::span<uint8_t>)>;

// Codes `source` into `dest`, or only reads when `dest` is null. Streams that share a buffer are
// coded in place. A negative size means the whole source. Throws std::ios_base::failure when a
// stream fails.
void StreamChunks(const TProtection* sender, std::istream& source, std::ostream* dest, int64_t size,
                  const ChunkCoder& code);

// Processes a file. With `write`, the result replaces `dest`, or `source` if `dest` is empty, after
// it was written completely. Throws std::system_error.
void FileChunks(const TProtection* sender, const std::string& source, const std::string& dest,
                bool write, const ChunkCoder& code);

}  // namespace orv
