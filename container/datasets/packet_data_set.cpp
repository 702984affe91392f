#include "container/datasets/packet_data_set.h"

#include "base/safe_file.h"
#include "container/datasets/data_packet.h"

namespace orv {

std::shared_ptr<TRecordTable> TPacketDataSet::OpenTable() {
  if (!FPacket) {
    FPacket = TDataPacket::Parse(QByteArray::fromStdString(base::ReadWholeFile(FFile)));
    FSavedRevision = FPacket->Revision();
  }
  return FPacket;
}

void TPacketDataSet::SaveToFile() {
  if (!FPacket || FPacket->Revision() == FSavedRevision) return;
  base::WriteFileSafely(FFile, FPacket->ToXML());
  FSavedRevision = FPacket->Revision();
}

}  // namespace orv
