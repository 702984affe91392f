// The groups "Outline" and "Fill", with the button between them that keeps their colours equal.
#pragma once

#include <QWidget>

#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_pen.h"
#include "packages/framework/binder/binder.h"

class QToolButton;

namespace orv {

class TPenAndFill : public QWidget {
 public:
  // `customColors` must outlive the groups.
  explicit TPenAndFill(QStringList& customColors);

  void ShowInches(bool value);
  void Load(const TZWDePenRec& pen, const TZWDeBrushRec& brush);
  // Writes only the fields that the user has changed.
  void Store(TZWDePenRec& pen, TZWDeBrushRec& brush) const;
  std::vector<TFormField*> Fields() const;

  TColor PenColor() const { return FPenColor->Value<TColor>(); }
  TColor FillColor() const { return FBrushColor->Value<TColor>(); }
  // Sets only the fill colour: a linked outline does not follow, and no callback is called.
  void SetFillColor(TColor color);

  // Shows or hides the group "Fill" and the button that links the two colours.
  void ShowFill(bool value);
  // Enables or disables the fill colour and the button that links the two colours.
  void EnableBrushColor(bool value);
  void EnableBrushStyle(bool value) { FBrushStyle->SetEnabled(value); }
  void EnablePenSize(bool value) { FPenSize->SetEnabled(value); }
  void EnablePenStyle(bool value) { FPenStyle->SetEnabled(value); }
  // Returns the layout of the group "Fill", to which pages add their own rows.
  QFormLayout& FillForm() const { return *FFillForm; }

  // Called when the user has chosen a colour, for this group or for the one that it is linked to.
  std::function<void(TColor before, TColor now)> OnPenColor;
  std::function<void(TColor now)> OnFillColor;

 private:
  void AddOutline(QFormLayout& form, QStringList& customColors);
  void AddFill(QFormLayout& form, QStringList& customColors);
  void PenColorChosen();
  void ShowFilling();
  void FillColorChosen();
  void ShowSamples();

  TBinder<TZWDePenRec> FPen;
  TBinder<TZWDeBrushRec> FBrush;
  TFormField* FPenColor = nullptr;
  TFormField* FPenStyle = nullptr;
  TFormField* FPenSize = nullptr;
  TFormField* FBrushColor = nullptr;
  TFormField* FBrushStyle = nullptr;
  QFormLayout* FFillForm = nullptr;
  QToolButton* FLink = nullptr;
  TColor FOldPenColor = clNone;
};

}  // namespace orv
