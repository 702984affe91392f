// The commands that write a label's RFID tag and read it back, made from the blocks that a label
// program has sent.
#pragma once

namespace thermdrv {

struct DriverPdev;

// Sets the parameters of the tag for the commands that start a job or a page.
void LoadRfidJobParams(DriverPdev& pdev);

// The numbered blocks are forgotten after the label's last pass.
void SendRfidWrite(DriverPdev& pdev);

// Reads what the label's texts print of the tag, and what the language monitor is to store.
void SendRfidRead(DriverPdev& pdev);

}  // namespace thermdrv
