// The field "Mask" of a text, with its working copy of the mask. Any click or key in it opens the
// mask dialog.
#pragma once

#include <QLineEdit>

#include "model/document/masks/mask.h"
#include "packages/framework/controls/button_edit.h"

namespace orv {

class TMaskField : public TzelButtonEdit {
 public:
  TMaskField();

  void Load(const TzelMask& mask);
  void Reset();
  bool IsTouched() const { return FMaskModified; }
  void Store(TzelMask& mask) const;

  // Called whenever the mask has changed.
  std::function<void(const TzelMask&)> OnChange;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void Ask();
  void Changed(bool byUser);

  TzelMask FMask;
  bool FMaskModified = false;
};

}  // namespace orv
