// The base of every page and dialog. The same class serves as a page of a sheet and as a dialog.
#pragma once

#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/page_data.h"

namespace thermui {

class Page : public WindowHandler {
 public:
  // The help topic is the template's, unless another is named.
  Page(PageData& data, int templateNumber, int helpTopic = 0);

  int TemplateNumber() const { return FTemplate; }
  // Only while the window is open.
  Window& Controls() const { return *FWindow; }

  // Answers kOk, kCancel, or kNoTemplate when the resources lack the window.
  int ShowModal(Window& owner) { return owner.RunDialog(FTemplate, *this); }

  bool Open(Window& window) final;
  // Deals with OK, Cancel, Help, apply and reload, and hands the rest to OnCommand.
  void Command(int control, Notification notification) override;
  void Close() override;

 protected:
  // Fills the controls.
  virtual void Init() = 0;
  // After settings were imported.
  virtual void Reload() { Init(); }
  // Stores the controls. A page is applied each time that the user leaves it.
  virtual void Apply() {}
  // OK of a dialog; false keeps it open.
  virtual bool Accept();
  virtual void OnCommand(int /*control*/, Notification) {}

  PageData& Data() const { return FData; }
  DriverDevMode& DevMode() const { return FData.DevMode; }
  PrinterModel& Model() const { return *FData.Model; }
  int32_t Param(int number) const { return FData.Param(number); }
  void SetParam(int number, int32_t value) const { FData.SetParam(number, value); }
  int32_t Capability(int number) const { return FData.Capability(number); }
  int Family() const { return FData.Family(); }

  // A message box with a resource string, under the caption "Error".
  void ShowError(int text) const;
  // Tells the user when a result code is a failure to store something. True when it is none.
  bool CheckStored(uint32_t result) const;

 private:
  PageData& FData;
  const int FTemplate;
  const int FHelpTopic;
  Window* FWindow = nullptr;
  Page* FCovered = nullptr;  // the open page of the same template, while this is its dialog
};

}  // namespace thermui
