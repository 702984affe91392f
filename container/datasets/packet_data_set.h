// A client dataset that reads its records from a data-packet file, and writes them back to it.
#pragma once

#include <filesystem>

#include "container/datasets/client_data_set.h"

namespace orv {

class TDataPacket;

class ZELCORE02_EXPORT TPacketDataSet : public TClientDataSet {
 public:
  // Open throws when the file cannot be read or is no data packet.
  explicit TPacketDataSet(std::filesystem::path file) : FFile(std::move(file)) {}

  // Writes the posted changes, if there are any. If an exception is thrown, the file remains
  // unchanged.
  void SaveToFile();

 protected:
  std::shared_ptr<TRecordTable> OpenTable() override;

 private:
  std::filesystem::path FFile;
  std::shared_ptr<TDataPacket> FPacket;
  uint64_t FSavedRevision = 0;
};

}  // namespace orv
