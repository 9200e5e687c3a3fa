@echo off
rem Builds what is needed and opens the game. All options go to the game.
setlocal
dotnet --version >nul 2>nul
if errorlevel 1 (
    echo The .NET 10 SDK is needed: https://dotnet.microsoft.com/download
    exit /b 1
)
dotnet build "%~dp0src\Desktop" -c Release -v q --nologo -tl:off
if errorlevel 1 exit /b 1
"%~dp0src\Desktop\bin\Release\net10.0\Spirefold.exe" %*
