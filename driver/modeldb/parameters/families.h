// The families of printer models. The models of a family share the page "Advanced Setup" and the
// peculiarities of their jobs. The capability AdvancedDlg tells a model's family. Settings files,
// DEVMODEs and driver data files store these numbers, so they never change.
#pragma once

namespace thermdrv {

// The families of the shipped models. Each has a file in data/printers/ with its commands.
inline constexpr int kIndustrial = 213;
inline constexpr int kCompact = 232;
inline constexpr int kMobile = 506;

// The models and windows of the other families come in driver data files and resource sets from
// elsewhere. All that is known of these families is what the driver does differently for them:
//
//   200       a second set-up window, an RFID module
//   201       field markers in texts, an older darkness scale, cutting as one of the print modes;
//             the printer may keep its own speed
//   202       RFID data filled up with zeros, production dates in GS1 codes, lengths for each stop
//             position; the printer may keep its own speed
//   203       field markers, cutting interval in PrintMode, variables joined as quoted pieces
//   204       RFID commands take up three numbers of graphics; "Pause Printer"
//   205       as 200; "Batch Marker" in place of a cutter
//   206       as 200; sliders, a window of immediate commands
//   207       a fixed printer memory, memory-card modules
//   208       the gap is on the page Options; graphics of at most 400 rows
//   209       variables joined with "+", cutter options of its own
//   210       a media list with presets; takes over the settings of a related model
//   211       a media list with presets; variables come first on a page
//   212       strips of a graphic count from below; an RFID module
//   216       as 210 and 211
//   217       as 200; lists of print modes, settings sent at once, forms stored in the printer
//   218       cutting as one of the print modes
//   220       a window of printer checks
//   221       variables numbered by kind
//   223       as 217; two colours, variables with numbers of three digits
//   224       stored graphics lie by their top left corner; the printer may keep its own speed
//   226       media presets; variables defined in lines behind the text
//   227       as 200; two colours, serial settings
//   228       a page's graphics are merged into whole rows; its set-up page is shipped
//   230       commands in lines that begin with "! 0 0 0 0"; variables come first on a page
//   231       field markers; binary jobs are sent as a file with a check sum
//   235       cutting interval in PrintMode; "\1" to "\3" stay in data
//   236, 238  stocks that store the kind of media too
//   237       colour buttons; numbers of graphics run on from job to job
//   239       starts the maker's printer utility
//   241       elements of both passes come before the raster
//   243       colour buttons; older settings are converted
//   244       a window that builds variables
//   245       colour buttons; a counter in Data Matrix data behind "###"
//   246       numbers elements without their graphics; three more windows
//   248       a window for the RFID reader; white fills are ignored
//   249       the printer's own codes in barcode data
//   501       the cutter follows the print mode
//   502       registers of the printer, variables as a list, no reserve beside the label
//   504, 515  colour buttons; 515 numbers the graphics of a page
//   505       as 200
//   508       as 201, without its cutting and darkness
//   510       positions left of and above the page; the job's length before each page
//   512       forms sent in blocks of 1,000 bytes
//   513       a button that resets the printer
//   514       as 217; page steps of its own
//   516       "&%1B$" for ESC in jobs written as text; settings taken over as in 210;
//             the printer may keep its own speed
//   517, 520  as 200
//   518       as 202 in its set-up
//   519       seven colours, no page Dithering
//   522       as 216
//   523       as kMobile with four offsets; its set-up page is shipped

}  // namespace thermdrv
