#include "container/engine/maintenance/self_extracting.h"

#include <filesystem>

#include "base/safe_file.h"
#include "container/engine/error.h"
#include "container/engine/host/huge_file.h"
#include "container/streams/file_stream.h"

namespace orv {

void MakeSFX(const std::string& containerFile, const std::string& stubFile,
             const std::string& outputFile) {
  if (stubFile.empty()) throw ESFSError("MakeSFX - SFXStub file name is blank");
  for (const std::string& name : {stubFile, containerFile})
    if (!std::filesystem::exists(name)) throw ESFSError("MakeSFX - Cannot open file " + name);
  TSFSHugeFile container(containerFile, true, false);
  if (!container.Open(false)) throw ESFSError("MakeSFX - Cannot open file " + containerFile);
  base::SafeFile file(outputFile);
  {
    TFileStream output(file.Path(), TFileStream::Mode::ReadWrite);
    TFileStream stub(stubFile, TFileStream::Mode::Read);
    output.CopyFrom(stub);
    container.SaveToStream(output);
  }
  file.Commit();
}

}  // namespace orv
