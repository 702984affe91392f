// The texts that tell a printer's state. They are the keys under which translations are found.
#pragma once

namespace orv {

inline constexpr char rsDeviceIsOffline[] = "Offline";
inline constexpr char rsDeviceReady[] = "Ready";
inline constexpr char rsDeviceReadyNoBidir[] = "Ready - No Bidir";
inline constexpr char rsPrinterIsPrinting[] = "Printing";
inline constexpr char rsPrinterPaused[] = "Paused";
inline constexpr char rsCommunicationError[] = "Communication error";
inline constexpr char rsPrinterDisabled[] = "Disabled";
inline constexpr char rsPrintingAborted[] = "Printing aborted";
inline constexpr char rsUnknown[] = "Unknown";

inline constexpr char rsApplicatorError[] = "Applicator error";
inline constexpr char rsProtocolError[] = "Protocol error";
inline constexpr char rsMemoryCardError[] = "Memory card error";
inline constexpr char rsPrintHeadOpen[] = "Printhead open";
inline constexpr char rsNoLabelFound[] = "No label found";
inline constexpr char rsOutOfRibbon[] = "Out of ribbon";
inline constexpr char rsPPPReload[] = "PPP reload required";
inline constexpr char rsHeatingVoltageError[] = "Heating voltage problem";
inline constexpr char rsCutterJammed[] = "Cutter jammed";
inline constexpr char rsLabelTooThick[] = "Label material too thick";
inline constexpr char rsOutOfMemory[] = "Out of memory";
inline constexpr char rsOutOfPaper[] = "Out of paper";
inline constexpr char rsRibbonInThermal[] = "Ribbon detected in thermal direct mode";
inline constexpr char rsRibbonSaverError[] = "Ribbon saver malfunction";
inline constexpr char rsInputBufferOverflow[] = "Input buffer overflow";
inline constexpr char rsPrintheadOverheated[] = "Printhead overheated";
inline constexpr char rsExternalIOError[] = "External I/O error";
inline constexpr char rsPrintheadError[] = "Printhead error";
inline constexpr char rsPrintheadDamaged[] = "Printhead damaged";
inline constexpr char rsApplicatorUpperError[] = "Applicator not in upper position";
inline constexpr char rsApplicatorLowerError[] = "Applicator not in lower position";
inline constexpr char rsApplicatorVaccumEmpty[] = "Vacuum plate is empty";
inline constexpr char rsApplicatorLabelNotDeposit[] = "Label not deposit";
inline constexpr char rsApplicatorHostError[] = "Host stop / error";
inline constexpr char rsApplicatorSensorBlocked[] = "Reflective sensor blocked";
inline constexpr char rsApplicator90Error[] = "Tamp pad 90 deg error";
inline constexpr char rsApplicator0Error[] = "Tamp pad 0 deg error";
inline constexpr char rsApplicatorTableNotFront[] = "Table not in front position";
inline constexpr char rsApplicatorTableNotRear[] = "Table not in rear position";
inline constexpr char rsApplicatorHeadLiftet[] = "Head lifted";
inline constexpr char rsApplicatorHeadDown[] = "Head down";
inline constexpr char rsScanResultNegative[] = "Scanresult negative";
inline constexpr char rsNetworkError[] = "Network error";
inline constexpr char rsCompressedAirError[] = "Compressed air error";
inline constexpr char rsRFIDError[] = "RFID error";
inline constexpr char rsSystemFault[] = "System fault";
inline constexpr char rsUSBError[] = "USB error";
inline constexpr char rsStackerFull[] = "Stacker full";

}  // namespace orv
