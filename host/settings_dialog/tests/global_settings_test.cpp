#include "base/testing/temporary_root.h"
#include "common/testing/dialog_driver.h"
#include "drawing/geometry/convert.h"
#include "drawing/xml/xml_values.h"
#include "host/settings/host_settings.h"
#include "host/settings_dialog/global_settings_dialog.h"
#include "host/testing/broadcast_log.h"
#include "model/start.h"
#include "packages/framework/translation/language.h"

namespace orv {
namespace {

using ::testing::ElementsAre;

class GlobalSettings : public ::testing::Test {
 protected:
  GlobalSettings() {
    StartModel();
    UseLanguage("en_US");
  }
  ~GlobalSettings() override {
    UseLanguage("en_US");
    StopModel();
  }

  void Show(const std::function<void(QDialog&)>& use, bool designerExists = true) {
    UseDialog([&] { ShowGlobalSettings(nullptr, FSettings, designerExists); }, use);
  }

  QByteArray Saved() const {
    pugi::xml_document document;
    FSettings.AppUserSettings.SaveToXML(document.append_child("Settings"));
    return xml::ToText(document);
  }

  const base::testing::TemporaryRoot FRoot;
  THostSettings FSettings;
  TzelUserSettings& FEditor = FSettings.AppUserSettings.UserSettings;
  const TBroadcastLog FMessages;
};

TEST_F(GlobalSettings, StoresWhatWasEditedAndNothingElse) {
  const QByteArray before = Saved();
  Show([](QDialog& dialog) { dialog.accept(); });
  EXPECT_EQ(Saved(), before);

  FEditor.DefaultFont.SetStyle(TFontStyle::fsStrikeOut);
  Show([](QDialog& dialog) {
    Click(dialog, "Expert mode");
    Click(dialog, "Check for existing fonts or images");
    Choose(dialog, "Unit", "zelmuINCH");
    Type(dialog, "X", "0.5");
    Click(dialog, "Italic");
    Type(*Control(dialog, "Name").parentWidget(), "Size", "10");
    dialog.accept();
  });
  EXPECT_TRUE(FSettings.ExpertMode);
  EXPECT_TRUE(FSettings.AppUserSettings.DontCheckForExistingData);
  EXPECT_DOUBLE_EQ(FEditor.GridSizeX(), 12.7);
  EXPECT_EQ(FEditor.GridSizeY(), 10);
  EXPECT_EQ(FEditor.DefaultFont.Style(),
            TFontStyles({TFontStyle::fsItalic, TFontStyle::fsStrikeOut}));
  EXPECT_EQ(FEditor.DefaultFontHeight, 10);
  EXPECT_EQ(FEditor.DefaultFont.Size(), TZWDeUtils::MMToFontPoints(10));
  EXPECT_THAT(FMessages.Values(WM_APPSETTINGSCHANGED), ElementsAre(0, 0));
}

TEST_F(GlobalSettings, ALanguageIsUsedAtOnceAndStoredOnOK) {
  FSettings.Language = "en_US";
  const auto pickGerman = [](QDialog& dialog) {
    EXPECT_EQ(Control<QComboBox>(dialog, "Language").count(), 2);
    Choose(dialog, "Language", "German - German");
    EXPECT_THAT(Tabs(dialog), ElementsAre("Allgemein"));
  };
  Show(pickGerman, false);
  EXPECT_EQ(FSettings.Language, "en_US");
  Show(
      [&](QDialog& dialog) {
        pickGerman(dialog);
        dialog.accept();
      },
      false);
  EXPECT_EQ(FSettings.Language, "de_DE");
  EXPECT_THAT(FMessages.Values(WM_APPSETTINGSCHANGED), ElementsAre(1));
}

TEST_F(GlobalSettings, ABackgroundPictureThatCannotBeReadKeepsTheDialogOpen) {
  const QString file = QString::fromStdString(FRoot / "ground.png");
  Show([&](QDialog& dialog) {
    Click(dialog, "Expert mode");
    Type(dialog, "Filename", file);
    MessageOf([&] { dialog.accept(); });
    EXPECT_FALSE(FSettings.ExpertMode);
    EXPECT_TRUE(FEditor.BackgroundPicture().Empty());
    QImage picture(7, 5, QImage::Format_RGB32);
    picture.fill(Qt::red);
    picture.save(file);
    dialog.accept();
  });
  EXPECT_EQ(FEditor.BackgroundPicture().Width(), 7);

  Show([](QDialog& dialog) {
    Click(dialog, "Delete");
    dialog.accept();
  });
  EXPECT_TRUE(FEditor.BackgroundPicture().Empty());
}

}  // namespace
}  // namespace orv
