// The commands that write and read a label's RFID tag.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sets the parameters that tell the commands of job and page about the tag.
void LoadRfidJobParams(DriverPdev& pdev);

void SendRfidWrite(DriverPdev& pdev);
void SendRfidRead(DriverPdev& pdev);

}  // namespace thermdrv
