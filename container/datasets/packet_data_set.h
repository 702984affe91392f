// A client dataset whose records come from a data-packet file, and go back there.
#pragma once

#include <filesystem>

#include "container/datasets/client_data_set.h"

namespace orv {

class TDataPacket;

class ZELCORE02_EXPORT TPacketDataSet : public TClientDataSet {
 public:
  // Open throws when the file cannot be read or is no data packet.
  explicit TPacketDataSet(std::filesystem::path file) : FFile(std::move(file)) {}

  // Writes what has been posted, if that is anything. When it throws, the file is as it was.
  void SaveToFile();

 protected:
  std::shared_ptr<TRecordTable> OpenTable() override;

 private:
  std::filesystem::path FFile;
  std::shared_ptr<TDataPacket> FPacket;
  uint64_t FSavedRevision = 0;
};

}  // namespace orv
