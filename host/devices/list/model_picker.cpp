#include "host/devices/list/model_picker.h"

#include <QAction>
#include <QComboBox>
#include <QLabel>
#include <QPushButton>
#include <QTreeWidget>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/controls/picture_view.h"
#include "host/devices/tree/group_row.h"
#include "host/settings/app_user_settings.h"
#include "model/base/catalogue_query.h"
#include "model/devices/list/devices.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Only printers can be installed.
const QString kDeviceTypesQuery = u"SELECT ID, DEVICETYPE_ENG FROM DEVICETYPE WHERE (ID = 1)"_s;
const QString kGenerationsQuery =
    u"SELECT ID, GEN_ENG FROM GENERATION WHERE DEVICETYPE_ID = :Type_ID ORDER BY GEN_ENG"_s;
const QString kModelsQuery =
    u"SELECT MODEL.ID, MODEL.MODELNAME, DEVICECLASS.DEVICECLASS_ID "
    "FROM MODEL INNER JOIN DEVICECLASS ON MODEL.DEVICECLASS_ID = DEVICECLASS.ID "
    "WHERE MODEL.GENERATION_ID = :Generation_ID ORDER BY MODEL.MODELNAME"_s;

enum TRole { kKeyRole = Qt::UserRole, kEnglishNameRole, kDeviceTypeRole };

}  // namespace

TModelPicker::TModelPicker(const QString& connection, const TzelAppUserSettings& settings,
                           QAction& install)
    : FConnection(connection),
      FSettings(settings),
      FDeviceTypes(new QComboBox),
      FModels(NewList({N_("Devices")})),
      FPicture(new TPictureView({120, 90})),
      FModelName(NewHeading("")),
      FDeviceType(NewPlainLabel()) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(NewHeading(N_("Add a new device")));
  column->addWidget(NewLabel(N_("Step 1: choose device type")));
  column->addWidget(FDeviceTypes);
  column->addWidget(NewLabel(N_("Step 2: choose device model")));
  column->addWidget(FModels, 1);
  auto& preview = AddLayout<QHBoxLayout>(*column);
  preview.addWidget(FPicture);
  auto& names = AddLayout<QVBoxLayout>(preview, 1);
  names.addWidget(FModelName);
  names.addWidget(FDeviceType);
  names.addWidget(NewButton(install));

  FModels->setRootIsDecorated(true);
  FModels->setContextMenuPolicy(Qt::ActionsContextMenu);
  FModels->addAction(&install);
  // Enter installs the selected model instead of closing the dialog.
  install.setShortcuts({Qt::Key_Return, Qt::Key_Enter});
  install.setShortcutContext(Qt::WidgetShortcut);
  connect(FModels, &QTreeWidget::itemDoubleClicked, &install, [this, &install] {
    if (SelectedModel()) install.trigger();
  });
  connect(FModels, &QTreeWidget::itemSelectionChanged, this, &TModelPicker::ShowSelectedModel);

  for (const QSqlRecord& type : ReadCatalogueRows(connection, kDeviceTypesQuery)) {
    FDeviceTypes->addItem(Translated(type.value(1).toString()), type.value(0));
    FDeviceTypes->setItemData(FDeviceTypes->count() - 1, type.value(1), kEnglishNameRole);
  }
  ListModels();
  connect(FDeviceTypes, &QComboBox::currentIndexChanged, this, &TModelPicker::ListModels);
}

void TModelPicker::ListModels() {
  FModels->clear();
  const TColor color{FSettings.GetColor(FDeviceTypes->currentData(kEnglishNameRole).toString(), 0)};
  const int type = FDeviceTypes->currentData().toInt();
  for (const QSqlRecord& generation : ReadCatalogueRows(FConnection, kGenerationsQuery, type)) {
    QTreeWidgetItem* const group =
        AddGroupRow(*FModels, Translated(generation.value(1).toString()), color);
    for (const QSqlRecord& model :
         ReadCatalogueRows(FConnection, kModelsQuery, generation.value(0).toInt())) {
      auto* const row = new QTreeWidgetItem(group, {Translated(model.value(1).toString())});
      row->setData(0, kKeyRole, model.value(0));
      row->setData(0, kDeviceTypeRole, model.value(2));
    }
  }
}

std::optional<TModelPicker::TModel> TModelPicker::SelectedModel() const {
  const QTreeWidgetItem* const row = FModels->selectedItems().value(0);
  if (!row || !row->parent()) return std::nullopt;
  return TModel{row->text(0), static_cast<TzelDeviceType>(row->data(0, kDeviceTypeRole).toInt()),
                row->data(0, kKeyRole).toInt()};
}

void TModelPicker::ShowSelectedModel() {
  const std::optional<TModel> model = SelectedModel();
  FModelName->setText(model ? model->Name : QString());
  FDeviceType->setText(model ? FDeviceTypes->currentText() : QString());
  TPicture picture;
  RunShowingErrors(window(), [&] {
    TzelDevices samples;
    samples.SetDevicesDBConnection(FConnection);
    if (model) samples.New(model->DeviceType, model->ModelID)->GetDevicePicture(picture);
  });
  FPicture->SetPicture(&picture);
  emit SelectionChanged();
}

}  // namespace orv
