// The switches of the print dialog and of the upload dialog, and how they depend on each other.
#pragma once

#include <QString>

namespace orv {

struct TSwitch {
  bool On = false;
  bool Enabled = true;

  bool Holds() const { return On && Enabled; }
  // One that is not allowed is switched off too.
  void Allow(bool value) { *this = {On && value, value}; }
};

// Who decides how many labels there are.
struct TQuantityOptions {
  TSwitch InfinitePrint;
  TSwitch AskQuantity;
  TSwitch RepeatLabel;

  bool NeedsQuantity() const { return !InfinitePrint.Holds() && !AskQuantity.Holds(); }
  // "Total label amount:" and what it comes to.
  QString TotalText(qint64 labels, bool forEachRecord = false) const;

 protected:
  // Only the last label of a job can be printed without end or repeated.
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

  // After any change: disables and switches off what does not go with the rest.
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
