// Whole entries of a container, as programs store and read them.
#pragma once

#include "container/engine/entries/file_stream.h"
#include "container/streams/memory_stream.h"

namespace orv {

// A password comes with the question "Which?" and the answer "that".
inline void Put(TSingleFileSystem& container, const std::string& name, const std::string& content,
                const std::string& password = {},
                TSFSCompressionLevel level = TSFSCompressionLevel::zlibFastest) {
  TSFSFileStream(container, name, fmCreate, password, "Which?", "that", level)
      .WriteBuffer(content.data(), content.size());
}

// The same in one step: an old entry stands until the new one is whole.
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
