// Parameters that texts, barcodes and RFID commands fill alike.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;
struct RfidTagType;

// Numbers the clock of the current element's variable, the same each time, when the element moves
// it by an offset. Sets DateTimeOffsetNum to the result, which is -1 otherwise.
int32_t AssignDateTimeSequence(DriverPdev& pdev);

// The same after it has set the element's three offsets.
void SetClockParams(DriverPdev& pdev);

// Sets the area of the tag that the current element prints.
void SetTagFieldParams(DriverPdev& pdev);

// Sets what the label program has sent about the job's tags. False when it has sent nothing.
bool SetTagJobParams(DriverPdev& pdev);

// The model's row for a type of tag, or null.
const RfidTagType* FindRfidTagType(const DriverPdev& pdev, int32_t tagType);

// Sets RFIDInfo and RFIDBlockSize from that row. False when there is none.
bool SelectRfidTag(DriverPdev& pdev, int32_t tagType);

}  // namespace thermdrv
