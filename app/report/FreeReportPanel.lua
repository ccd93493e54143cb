return include("reportPage") { class = "FreeReportPanel", isPreview = true }
