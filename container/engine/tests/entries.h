// Writes and reads whole entries of a container.
#pragma once

#include "container/engine/entries/file_stream.h"
#include "container/streams/memory_stream.h"

namespace orv {

// Writes an entry. With a password, the control question is "Which?" and its answer "that".
inline void Put(TSingleFileSystem& container, const std::string& name, const std::string& content,
                const std::string& password = {},
                TSFSCompressionLevel level = TSFSCompressionLevel::zlibFastest) {
  TSFSFileStream(container, name, fmCreate, password, "Which?", "that", level)
      .WriteBuffer(content.data(), content.size());
}

// Writes an entry in a single step: the old content stays until the new one is complete.
inline void PutWhole(TSingleFileSystem& container, const std::string& name,
                     const std::string& content, const std::string& password = {},
                     TSFSCompressionLevel level = TSFSCompressionLevel::zlibFastest,
                     const TSFSNoCancelProgressEvent& onProgress = {}) {
  TMemoryStream bytes(content);
  TSFSFileStream::StoreWhole(container, name, bytes, password, level, onProgress);
}

inline std::string Get(TSingleFileSystem& container, const std::string& name,
                       const std::string& password = {}) {
  return TSFSFileStream(container, name, fmOpenRead, password).ReadAll();
}

}  // namespace orv
