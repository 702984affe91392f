// The switches of the print dialog and of the upload dialog, and how they depend on each other.
#pragma once

#include <QString>

namespace orv {

struct TSwitch {
  bool On = false;
  bool Enabled = true;

  bool Holds() const { return On && Enabled; }
  // Enables or disables the switch. A disabled switch is also switched off.
  void Allow(bool value) { *this = {On && value, value}; }
};

// The switches for who decides how many labels are printed: this program, the printer or its
// operator.
struct TQuantityOptions {
  TSwitch InfinitePrint;
  TSwitch AskQuantity;
  TSwitch RepeatLabel;

  bool NeedsQuantity() const { return !InfinitePrint.Holds() && !AskQuantity.Holds(); }
  // The text "Total label amount:" with the number of labels, or with who decides it. For each
  // record, `labels` can also name the column that contains the number.
  QString TotalText(const QString& labels, bool forEachRecord = false) const;

 protected:
  // Enables the switches that fit together. Only the last label of a job can be printed endlessly
  // or repeated.
  void SettleQuantity(bool deviceCanDecide, bool hasManyRecords);
};

enum class TRecordChoice { Current, All, Range, Filter };

struct TPrintOptions : TQuantityOptions {
  TSwitch PromptBeforeStart;
  TSwitch PrintDatabase;
  TSwitch DontShowPromptDialog;
  TSwitch AbortRunningJob;
  TRecordChoice Records = TRecordChoice::Current;
  bool IsWindowsPrinter = false;

  // Must be called after each change. Disables and switches off the options that are incompatible
  // with the others.
  void Settle();
  bool PrintsManyRecords() const {
    return PrintDatabase.Holds() && Records != TRecordChoice::Current;
  }
};

struct TUploadOptions : TQuantityOptions {
  TSwitch NoPrint;
  TSwitch GenerateReplaceTemplate;
  TSwitch CheckForExistingData;
  TSwitch RepeatLastFileContent;
  TSwitch ForceFontDownload;

  void Settle();
};

}  // namespace orv
