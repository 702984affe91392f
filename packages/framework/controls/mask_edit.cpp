#include "packages/framework/controls/mask_edit.h"

#include <QValidator>

#include "model/document/values/edit_mask.h"

namespace orv {
namespace {

class TMaskValidator : public QValidator {
 public:
  TMaskValidator(const QString& mask, QObject* parent) : QValidator(parent), FMask(mask) {}

  State validate(QString& text, int& position) const override {
    using TFit = TEditMask::TFit;
    const QString fitted = FMask.WithCase(FMask.WithLiterals(text));
    const TFit fit = FMask.Check(fitted);
    if (fit == TFit::Invalid && !IsDeletion(text, position)) return Invalid;
    if (fit != TFit::Invalid) {
      position += static_cast<int>(fitted.size() - text.size());
      text = fitted;
    }
    FLastText = text;
    return fit == TFit::Complete ? Acceptable : Intermediate;
  }

 private:
  // Returns whether the user has deleted characters. The following ones may then be at invalid
  // positions until the gap is filled again.
  bool IsDeletion(const QString& text, int position) const {
    return text.size() <= FLastText.size() && FLastText.startsWith(text.left(position)) &&
           FLastText.endsWith(text.mid(position));
  }

  TEditMask FMask;
  mutable QString FLastText;
};

}  // namespace

void TzelMaskEdit::SetEditMask(const QString& mask) {
  delete validator();
  // A mask that only sets the letter case needs the validator, too.
  if (!TEditMask::Pattern(mask).isEmpty()) setValidator(new TMaskValidator(mask, this));
}

}  // namespace orv
