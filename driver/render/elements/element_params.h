// Sets the parameters that texts, barcodes and RFID commands have in common.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;
struct RfidTagType;

// Assigns a number to the date or time variable of the current element, if the element adds an
// offset to it. A variable keeps its number. Stores the number, or -1, in DateTimeOffsetNum, and
// returns it.
int32_t AssignDateTimeSequence(DriverPdev& pdev);

// Sets the current element's three date and time offsets, then calls AssignDateTimeSequence.
void SetClockParams(DriverPdev& pdev);

// Sets the parameters that name the part of the RFID tag which the current element prints.
void SetTagFieldParams(DriverPdev& pdev);

// Sets the parameters from the RFID job record of the label program. Returns false if there is no
// such record.
bool SetTagJobParams(DriverPdev& pdev);

// The model's description of an RFID tag type, or null.
const RfidTagType* FindRfidTagType(const DriverPdev& pdev, int32_t tagType);

// Sets RFIDInfo and RFIDBlockSize from the model's description of the tag type. False when the
// model lacks the type.
bool SelectRfidTag(DriverPdev& pdev, int32_t tagType);

}  // namespace thermdrv
