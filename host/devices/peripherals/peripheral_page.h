// Chooses the one peripheral that is connected to a device, and edits its settings.
#pragma once

#include <QWidget>

class QVBoxLayout;

namespace orv {

class TOptionList;
class TOptionParameters;
class TPictureView;
class TzelDeviceOptions;

class TPeripheralPage : public QWidget {
 public:
  // `options` is a working copy, which each choice of the user changes at once. Throws when the
  // catalogue cannot be read.
  explicit TPeripheralPage(TzelDeviceOptions& options);

  // Writes the settings into the chosen option.
  void Store();

 private:
  void FitChosenOption();
  void ShowOption();

  TzelDeviceOptions& FOptions;
  TOptionList* FList;
  TPictureView* FPicture;
  QVBoxLayout* FParametersPlace;
  TOptionParameters* FParameters = nullptr;
};

}  // namespace orv
