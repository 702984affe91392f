#include "plugins/designer/properties/look/picture_page.h"

#include <QBoxLayout>
#include <QFormLayout>
#include <QPushButton>

#include "model/objects/boxes/picture.h"
#include "plugins/designer/base/picture_dialog.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/properties/look/gradient_page.h"

namespace orv {
namespace {

void LoadFile(TZWDePicture& picture, const QString& name) {
  picture.LoadFromFile(name, picture.GraphicClassCallBack);
}

}  // namespace

TPicturePage::TPicturePage() {
  using T = TZWDePicture;
  auto* const column = new QVBoxLayout(this);
  QFormLayout& form = AddFormGroup(*column);
  FPicture.Add(form, {{N_("Filename"),
                       controls::BrowsedText(AskForPicture),
                       {&T::PicturePath, LoadFile},
                       {.Field = &FFileName, .OnEdit = [this] {
                          // Choosing the same file again must load it again, because it may have
                          // changed.
                          FFileName->Touch();
                          ShowButtons();
                        }}}});
  AddButtons(form);
  FShape.Add(form,
             {{N_("PictureStyle"),
               controls::Choice({std::begin(kPictureStyleNames), std::end(kPictureStyleNames)}),
               {&TZWDeShapeBase::PictureStyle, &TZWDeShapeBase::SetPictureStyle}}});
  FPicture.Add(form,
               {{N_("KeepRatio"), controls::Check(), {&T::KeepRatio, &T::SetKeepRatio}},
                {N_("StorePicture"), controls::Check(), {&T::StorePicture, &T::SetStorePicture}}});
  column->addStretch();
}

void TPicturePage::AddButtons(QFormLayout& form) {
  FGallery = MakePushButton(N_("Gallery"), "", [this] {
    if (const std::optional<QString> name = services::ChooseFromGallery()) SetFileName(*name);
  });
  FDelete = MakePushButton(N_("Remove picture"), "", [this] { SetFileName({}); });
  FDeleteLink = MakePushButton(N_("Remove link"), N_("Remove link to datasource"),
                               [this] { Session().RemoveLink(); });
  auto* const row = new QHBoxLayout;
  for (QWidget* const button : {FGallery, FDelete, FDeleteLink}) row->addWidget(button);
  row->addStretch();
  form.addRow(QString(), row);
}

bool TPicturePage::AppliesTo(const TZWDeShapeBase& object) const {
  return IsOneOf<TzelPicture>(object) || HasFilling(object);
}

void TPicturePage::Load(TZWDeShapeBase& object) {
  FPicture.Load(std::as_const(object).Picture());
  FShape.Load(object);
  ShowButtons();
}

void TPicturePage::SetFileName(const QString& name) {
  FFileName->Set(name);
  ShowButtons();
}

void TPicturePage::ShowButtons() {
  const bool isLinked = IsOneOf<TzelPicture>(*Session().Object) && Session().IsLinked();
  FFileName->SetEnabled(!isLinked);
  FGallery->setVisible(services::ImageGalleryPluginExists());
  FGallery->setEnabled(!isLinked);
  FDelete->setVisible(!isLinked);
  FDelete->setEnabled(!FFileName->Value<QString>().isEmpty());
  FDeleteLink->setVisible(isLinked);
}

bool TPicturePage::Check(TZWDeShapeBase& object) {
  FChecked.reset();
  if (!FPicture.IsTouched()) return true;
  FChecked.emplace();
  FChecked->GraphicClassCallBack = object.Picture().GraphicClassCallBack;
  FChecked->Assign(object.Picture());
  FPicture.Store(*FChecked);
  return true;
}

void TPicturePage::Store(TZWDeShapeBase& object) {
  if (FChecked) object.SetPicture(*FChecked);
  FShape.Store(object);
}

}  // namespace orv
