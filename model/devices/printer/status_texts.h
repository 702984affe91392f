// The texts that tell a printer's state. They are the keys under which translations are found.
#pragma once

#include "common/text/translate.h"

namespace orv {

inline constexpr const char* rsDeviceIsOffline = N_("Offline");
inline constexpr const char* rsDeviceReady = N_("Ready");
inline constexpr const char* rsDeviceReadyNoBidir = N_("Ready - No Bidir");
inline constexpr const char* rsPrinterIsPrinting = N_("Printing");
inline constexpr const char* rsPrinterPaused = N_("Paused");
inline constexpr const char* rsCommunicationError = N_("Communication error");
inline constexpr const char* rsPrinterDisabled = N_("Disabled");
inline constexpr const char* rsPrintingAborted = N_("Printing aborted");
inline constexpr const char* rsUnknown = N_("Unknown");

inline constexpr const char* rsApplicatorError = N_("Applicator error");
inline constexpr const char* rsProtocolError = N_("Protocol error");
inline constexpr const char* rsMemoryCardError = N_("Memory card error");
inline constexpr const char* rsPrintHeadOpen = N_("Printhead open");
inline constexpr const char* rsNoLabelFound = N_("No label found");
inline constexpr const char* rsOutOfRibbon = N_("Out of ribbon");
inline constexpr const char* rsPPPReload = N_("PPP reload required");
inline constexpr const char* rsHeatingVoltageError = N_("Heating voltage problem");
inline constexpr const char* rsCutterJammed = N_("Cutter jammed");
inline constexpr const char* rsLabelTooThick = N_("Label material too thick");
inline constexpr const char* rsOutOfMemory = N_("Out of memory");
inline constexpr const char* rsOutOfPaper = N_("Out of paper");
inline constexpr const char* rsRibbonInThermal = N_("Ribbon detected in thermal direct mode");
inline constexpr const char* rsRibbonSaverError = N_("Ribbon saver malfunction");
inline constexpr const char* rsInputBufferOverflow = N_("Input buffer overflow");
inline constexpr const char* rsPrintheadOverheated = N_("Printhead overheated");
inline constexpr const char* rsExternalIOError = N_("External I/O error");
inline constexpr const char* rsPrintheadError = N_("Printhead error");
inline constexpr const char* rsPrintheadDamaged = N_("Printhead damaged");
inline constexpr const char* rsApplicatorUpperError = N_("Applicator not in upper position");
inline constexpr const char* rsApplicatorLowerError = N_("Applicator not in lower position");
inline constexpr const char* rsApplicatorVaccumEmpty = N_("Vacuum plate is empty");
inline constexpr const char* rsApplicatorLabelNotDeposit = N_("Label not deposit");
inline constexpr const char* rsApplicatorHostError = N_("Host stop / error");
inline constexpr const char* rsApplicatorSensorBlocked = N_("Reflective sensor blocked");
inline constexpr const char* rsApplicator90Error = N_("Tamp pad 90 deg error");
inline constexpr const char* rsApplicator0Error = N_("Tamp pad 0 deg error");
inline constexpr const char* rsApplicatorTableNotFront = N_("Table not in front position");
inline constexpr const char* rsApplicatorTableNotRear = N_("Table not in rear position");
inline constexpr const char* rsApplicatorHeadLiftet = N_("Head lifted");
inline constexpr const char* rsApplicatorHeadDown = N_("Head down");
inline constexpr const char* rsScanResultNegative = N_("Scanresult negative");
inline constexpr const char* rsNetworkError = N_("Network error");
inline constexpr const char* rsCompressedAirError = N_("Compressed air error");
inline constexpr const char* rsRFIDError = N_("RFID error");
inline constexpr const char* rsSystemFault = N_("System fault");
inline constexpr const char* rsUSBError = N_("USB error");
inline constexpr const char* rsStackerFull = N_("Stacker full");

}  // namespace orv
